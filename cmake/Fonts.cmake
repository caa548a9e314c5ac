# Links the font files into the game's assets: Poppins for Latin letters, Noto for other scripts.
set(poppins ${CMAKE_SOURCE_DIR}/node_modules/@expo-google-fonts/poppins)
foreach(weight 400Regular 500Medium 600SemiBold)
  string(SUBSTRING ${weight} 3 -1 name)
  link_asset(${poppins}/${weight}/Poppins_${weight}.ttf fonts/Poppins-${name}.ttf)
endforeach()

set(noto /usr/share/fonts/truetype/noto /usr/share/fonts/opentype/noto)
foreach(name NotoSans-Regular.ttf NotoSans-Bold.ttf NotoSansThai-Regular.ttf NotoSansThai-Bold.ttf
             NotoSansCJK-Regular.ttc NotoSansCJK-Bold.ttc)
  find_file(font_${name} ${name} PATHS ${noto} NO_DEFAULT_PATH REQUIRED)
  link_asset(${font_${name}} fonts/${name})
endforeach()
