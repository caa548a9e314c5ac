/*
 * Declares the ready-made objects with which backdrops furnish a scene, from clouds and trees to
 * fish. Callers pass the canvas, a position and the colours, and paint over what is already there,
 * so the order of the calls decides what covers what: a prop called before a hill can be partly
 * hidden by it.
 */
#pragma once

#include "pictures/art/Palettes.h"

namespace pictures {

// Things that fill a scene, about 200 units large. Those with a Place stand on that point or are centred on
// it.

void DrawCloud(Canvas& canvas, const Place& place, Colour colour);
// Takes a centre and a radius in canvas units instead of a Place, so the caller sets the size
// directly and has no angle to pass.
void DrawStar(Canvas& canvas, Vec2 centre, float radius, Colour colour, int points = 5);
void DrawMoon(Canvas& canvas, const Place& place, Colour colour);
void DrawSnowflake(Canvas& canvas, Vec2 centre, float radius, Colour colour);
void DrawIceCrystal(Canvas& canvas, Vec2 centre, float radius, Colour colour);
void DrawBalloon(Canvas& canvas, const Place& place, const Palette& palette);
void DrawPlanet(Canvas& canvas, const Place& place, Colour globe, Colour band, Colour ring);

void DrawPine(Canvas& canvas, const Place& place, Colour light, Colour dark);
void DrawTree(Canvas& canvas, const Place& place, Colour light, Colour dark);
void DrawPalm(Canvas& canvas, const Place& place);
void DrawBush(Canvas& canvas, const Place& place, Colour colour, Colour berry);
void DrawCactus(Canvas& canvas, const Place& place);
void DrawMushroom(Canvas& canvas, const Place& place, Colour cap);
void DrawGrass(Canvas& canvas, const Place& place, Colour colour);
void DrawFlower(Canvas& canvas, const Place& place, Colour petal, Colour heart, int petals = 6);
void DrawTulip(Canvas& canvas, const Place& place, Colour colour, Colour front);
void DrawLeaf(Canvas& canvas, const Place& place, Colour colour, Colour half);

void DrawHouse(Canvas& canvas, const Place& place, Colour wall, Colour roof);
// Takes the scene's generator by reference, so any number drawn here changes the random choices
// made after it for the same seed.
void DrawTower(Canvas& canvas, const Place& place, float height, Colour wall, Colour window, Random& random);

void DrawWeed(Canvas& canvas, const Place& place, Colour colour);
void DrawCoral(Canvas& canvas, const Place& place, Colour colour);
void DrawShell(Canvas& canvas, const Place& place, Colour light, Colour dark);
void DrawSmallFish(Canvas& canvas, const Place& place, Colour body, Colour fin);

}  // namespace pictures
