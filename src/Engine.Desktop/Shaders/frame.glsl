// What all programs of a camera share.
layout(std140) uniform Frame
{
    mat4 viewProjection;
    mat4 shadowMatrix;      // from the world to the shadow map's places and depths
    vec4 cameraPosition;    // w: seconds, for what moves by itself
    vec4 cameraRight;       // w: width of the picture in pixels
    vec4 cameraUp;          // w: height of the picture in pixels
    vec4 cameraForward;     // w: how many heights of the picture one unit spans at distance 1, times 2
    vec4 lightDirection;    // the way the light goes; w: 1 when there is none
    vec4 lightColor;
    vec4 ambientTop, ambientSide, ambientBottom;
    vec4 fogColor;
    vec4 fogShape;          // x, y: the linear part as x * distance + y; z, w: exponents for the distance and its square
    vec4 pointPlace[4];     // w: reach
    vec4 pointColor[4];
    vec4 circlePlace[7];    // w: radius
    vec4 circleColor[7];
    vec4 sight;             // what has to be seen: its pixel, its distance, and 1 / radius^2 in pixels; 0 when there is nothing
    vec4 sightFloor;        // xyz: with a pixel's place and 1 the rise of its line of sight; w: what lies lower stays, seen from the camera
};
