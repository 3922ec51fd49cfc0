// Canvases. Glyphs and small pictures lie on the pages of the atlas, with their colours multiplied by alpha.
#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in float page;
uniform mat4 _Place;
uniform vec4 _Color;
out vec3 vUv;
out vec4 vColor;
void main()
{
#ifdef WORLD
    gl_Position = viewProjection * (_Place * vec4(position, 1.0));
#else
    gl_Position = _Place * vec4(position, 1.0);
#endif
    vUv = vec3(uv, page);
    vColor = vec4(color.rgb * color.a, color.a) * vec4(_Color.rgb * _Color.a, _Color.a);
}
#endif
#ifdef FRAGMENT
in vec3 vUv;
in vec4 vColor;
out vec4 result;
#ifdef ATLAS
uniform sampler2DArray _Atlas;
#else
uniform sampler2D _MainTex;
#endif
#ifdef TRANSITION
uniform sampler2D _Gradation;
uniform vec4 _Cutoff, _Invert, _Softness;
#endif
void main()
{
#ifdef ATLAS
    result = texture(_Atlas, vUv);
#else
    result = texture(_MainTex, vUv.xy);
#ifndef CAMERA
    result.rgb *= result.a;         // what a camera drew is multiplied already
#endif
#endif
    result *= vColor;
#ifdef TRANSITION
    // Covered where the pattern is brighter than the mark: everywhere at 0, nowhere at 1.
    float pattern = texture(_Gradation, vUv.xy).r, soft = max(_Softness.x, 0.001);
    if (_Invert.x > 0.5) pattern = 1.0 - pattern;
    result *= clamp((pattern + soft - _Cutoff.x * (1.0 + soft)) / soft, 0.0, 1.0);
#endif
}
#endif
