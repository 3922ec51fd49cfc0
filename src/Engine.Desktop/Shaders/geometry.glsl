// From what the scene holds to the screen: meshes, with bones or without, particles and strips.
#ifdef VERTEX
#if defined(PARTICLES)
layout(location = 0) in vec4 placeAndTurn;
layout(location = 1) in vec2 size;
layout(location = 2) in vec4 color;
layout(location = 3) in float glow;
layout(location = 4) in vec4 alongAndCell;
uniform vec4 _Sheet;            // columns, rows, shape: 0 facing, 1 stretched, 2 lying, 3 upright
#elif defined(STRIPS)
// Four points in a row: the band goes from the second to the third.
layout(location = 0) in vec4 before;        // place and width
layout(location = 1) in vec4 from;
layout(location = 2) in vec4 to;
layout(location = 3) in vec4 after;
layout(location = 4) in vec4 fromColor;
layout(location = 5) in vec4 toColor;
layout(location = 6) in float fromU;
layout(location = 7) in float toU;
#else
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 color;
layout(location = 4) in vec3 ink;
layout(location = 5) in float open;
layout(location = 6) in uvec4 bones;
layout(location = 7) in vec4 weights;
// for each instance
layout(location = 8) in vec4 row0;
layout(location = 9) in vec4 row1;
layout(location = 10) in vec4 row2;
layout(location = 11) in vec4 tint;
layout(location = 12) in uint bonesPerCorner;
#endif

uniform vec4 _MainTex_ST, _Eye_Mouth_Offset;

#if defined(DEPTH)
#ifdef CUTOUT
out vec2 vUv;
#endif
#else
out vec2 vUv;
out vec4 vColor;
#ifdef LIT
out vec3 vNormal;
out vec3 vToCamera;
out vec4 vShade;                // the colour of the shade; a: half the light that reaches a spot from the side
#ifdef SHADOW
out vec3 vShadow;               // the place in the shadow map
#endif
uniform vec4 _SColor, _WorldMap;
#endif
#ifdef ROUND
out vec2 vPlate;
#endif
#ifdef PROJECTED
uniform mat4 _Projector;
out vec4 vPicture;
out float vFacing;
#endif
#endif

#ifdef SKIN
layout(std140) uniform Bones { vec4 bone[384]; };       // three rows each
#endif

#ifdef OUTLINE
uniform vec4 _Outline, _AuraNoiseMag, TCP2_OUTLINE_CONST_SIZE;

// A quarter is the usual line: an 800th of the picture's shorter side, but never less than a pixel; small figures far away
// get a thinner one. Without the constant size it is as wide in the world as the value says, in 250ths of a unit.
float inkPixels(float w)
{
    float apparent = cameraForward.w / max(w, 0.1);
    if (TCP2_OUTLINE_CONST_SIZE.x < 0.5) return _Outline.x * 0.002 * cameraUp.w * apparent;
    return _Outline.x * 4.0 * max(min(cameraRight.w, cameraUp.w) / 800.0, 1.0) * clamp(apparent * 6.5, 0.35, 1.0);
}
#endif

#if defined(PARTICLES)
void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vec3 x = cameraRight.xyz * size.x, y = cameraUp.xyz * size.y, place = placeAndTurn.xyz;
    if (_Sheet.z == 1.0)
    {
        y = alongAndCell.xyz;
        vec3 side = cross(y, place - cameraPosition.xyz);
        x = side * (size.x * inversesqrt(max(dot(side, side), 1e-12)));
    }
    else if (_Sheet.z == 2.0) { x = vec3(size.x, 0.0, 0.0); y = vec3(0.0, 0.0, size.y); }
    else if (_Sheet.z == 3.0) y = vec3(0.0, size.y, 0.0);
    float s = sin(placeAndTurn.w), c = cos(placeAndTurn.w);
    vec2 o = corner - 0.5;
    if (_Sheet.z != 1.0) o = vec2(c * o.x - s * o.y, s * o.x + c * o.y);
    gl_Position = viewProjection * vec4(place + x * o.x + y * o.y, 1.0);
    float cell = floor(alongAndCell.w);
    corner.y = 1.0 - corner.y;                  // pictures have their first row on top
    vUv = (corner * _MainTex_ST.xy + _MainTex_ST.zw + vec2(mod(cell, _Sheet.x), floor(cell / _Sheet.x))) / _Sheet.xy;
    vColor = vec4(color.rgb * glow, color.a);
}
#elif defined(STRIPS)
void main()
{
    bool isEnd = (gl_VertexID & 1) == 1;
    float side = float(gl_VertexID >> 1) - 0.5;
    vec4 here = isEnd ? to : from;
    vec3 along = isEnd ? after.xyz - from.xyz : to.xyz - before.xyz;
    vec3 across = cross(along, here.xyz - cameraPosition.xyz);
    across *= inversesqrt(max(dot(across, across), 1e-12));
    gl_Position = viewProjection * vec4(here.xyz + across * here.w * side, 1.0);
    vUv = vec2(isEnd ? toU : fromU, side + 0.5) * _MainTex_ST.xy + _MainTex_ST.zw;
    vColor = isEnd ? toColor : fromColor;
}
#else
void main()
{
    vec4 p = vec4(position, 1.0);
    vec3 n = normal, h = ink;
#ifdef SKIN
    vec4 share = weights;
    if (bonesPerCorner < 4u)
    {
        share *= vec4(1.0, float(bonesPerCorner > 1u), 0.0, 0.0);
        share /= max(share.x + share.y, 0.001);
    }
    ivec4 at = ivec4(bones) * 3;
    vec4 a = bone[at.x] * share.x + bone[at.y] * share.y + bone[at.z] * share.z + bone[at.w] * share.w;
    vec4 b = bone[at.x + 1] * share.x + bone[at.y + 1] * share.y + bone[at.z + 1] * share.z + bone[at.w + 1] * share.w;
    vec4 c = bone[at.x + 2] * share.x + bone[at.y + 2] * share.y + bone[at.z + 2] * share.z + bone[at.w + 2] * share.w;
    p = vec4(dot(a, p), dot(b, p), dot(c, p), 1.0);
    n = vec3(dot(a.xyz, n), dot(b.xyz, n), dot(c.xyz, n));
    h = vec3(dot(a.xyz, h), dot(b.xyz, h), dot(c.xyz, h));
#endif
    vec3 world = vec3(dot(row0, p), dot(row1, p), dot(row2, p));
    gl_Position = viewProjection * vec4(world, 1.0);
#ifdef OUTLINE
    h = vec3(dot(row0.xyz, h), dot(row1.xyz, h), dot(row2.xyz, h));
    if (_AuraNoiseMag.x > 0.0)
        h *= 1.0 + _AuraNoiseMag.x * (2.0 + sin(dot(world, vec3(23.0, 31.0, 19.0)) + cameraPosition.w * 11.0) + sin(dot(world, vec3(-41.0, 17.0, 37.0)) - cameraPosition.w * 17.0));
    // The hull grows by the same number of pixels to all sides of the picture, and lies a hair behind.
    vec2 flat_ = (viewProjection * vec4(h, 0.0)).xy * vec2(cameraRight.w, cameraUp.w);
    float spread = length(flat_), size = length(h);
    if (spread > 1e-6) flat_ *= min(1.0, spread / (cameraForward.w * cameraUp.w * 0.35 * max(size, 0.01))) * size / spread;
    gl_Position.xy += flat_ * 2.0 * inkPixels(gl_Position.w) * gl_Position.w / vec2(cameraRight.w, cameraUp.w);
    gl_Position.z += 0.0004 * gl_Position.w;
#endif
#if !defined(DEPTH) || defined(CUTOUT)
    vUv = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    // A face in two parts: 16 pairs of eyes in the left half of the picture, 16 mouths in the right one.
    vUv.y -= uv.x < 0.5 ? _Eye_Mouth_Offset.x : _Eye_Mouth_Offset.y;
#endif
#ifndef DEPTH
#ifdef EFFECT
    vColor = vec4(color.rgb, 1.0) * tint;
#else
    vColor = vec4(mix(color.rgb, tint.rgb * (0.35 + 0.65 * color.rgb), color.a), 1.0);      // a: the share of the team's colour
#endif
#ifdef ROUND
    vPlate = uv * 2.0 - 1.0;
#endif
#ifdef PROJECTED
    vColor = vec4(1.0);
    vPicture = _Projector * vec4(world, 1.0);
    vec3 towards = vec3(_Projector[0].z, _Projector[1].z, _Projector[2].z);      // the way the picture is cast
    vFacing = -dot(vec3(dot(row0.xyz, n), dot(row1.xyz, n), dot(row2.xyz, n)), towards);
#endif
#ifdef LIT
    // Normals go through the matrix of the cofactors: right for uneven and mirrored scales.
    vec3 c0 = vec3(row0.x, row1.x, row2.x), c1 = vec3(row0.y, row1.y, row2.y), c2 = vec3(row0.z, row1.z, row2.z);
    vNormal = normalize(n.x * cross(c1, c2) + n.y * cross(c2, c0) + n.z * cross(c0, c1));
    vToCamera = cameraPosition.xyz - world;
    if (_WorldMap.x > 0.0)
    {
        // The picture runs on from block to block, and soft clouds keep large floors from looking the same everywhere. Corners whose
        // u is 1 show none of it.
        vec2 aside = abs(vNormal.y) > 0.7 ? vec2(world.x, -world.z) : vec2(dot(world, vec3(-vNormal.z, 0.0, vNormal.x)), -world.y);
        vUv = uv.x > 0.5 ? vec2(0.0) : aside / _WorldMap.x;
        vColor.rgb *= 0.97 + _WorldMap.y * sin(world.x * 0.31 + 2.0 * sin(world.z * 0.17)) * sin(world.z * 0.27 + world.y + 1.5 * sin(world.x * 0.13));
    }
    // A hidden place is darker and falls into the shade earlier: that draws the dark under chin, hair and hems. A mesh
    // without ink has not been told how much sky it sees either.
    float hidden = ink == vec3(0.0) && open == 0.0 ? 0.0 : 1.0 - open;
    vColor.rgb *= 1.0 - 0.14 * hidden;
    vShade = vec4(_SColor.rgb * mix(ambientSide.rgb, vNormal.y > 0.0 ? ambientTop.rgb : ambientBottom.rgb, abs(vNormal.y)), 0.5 - 0.24 * hidden - lightDirection.w);
#ifdef SHADOW
    vShadow = (shadowMatrix * vec4(world + vNormal * 0.05, 1.0)).xyz;
#endif
#endif
#endif
}
#endif
#endif
