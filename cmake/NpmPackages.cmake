# Installs the art and fonts of package.json, if they are missing or package-lock.json has changed.
set(installed ${CMAKE_SOURCE_DIR}/node_modules/.package-lock.json)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS package-lock.json ${installed})
if(NOT EXISTS ${installed} OR ${CMAKE_SOURCE_DIR}/package-lock.json IS_NEWER_THAN ${installed})
  find_program(NPM npm REQUIRED)
  message(STATUS "Installing the packages of package.json")
  execute_process(COMMAND ${NPM} ci --loglevel=error WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
                  COMMAND_ERROR_IS_FATAL ANY)
endif()
