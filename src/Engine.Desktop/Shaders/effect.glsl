// Light, smoke and marks: no shade, no ink.
#ifdef FRAGMENT
in vec2 vUv;
in vec4 vColor;
#ifdef ROUND
in vec2 vPlate;
#endif
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Tint, _ColorScale, _AddColor, _AddColorScale, _UseHDRIntensity, _HDRIntensity, _Cutoff;
void main()
{
    vec4 c = texture(_MainTex, vUv) * vColor;
#ifdef ROUND
    if (dot(vPlate, vPlate) > _Cutoff.x * _Cutoff.x) discard;
#else
    if (c.a <= _Cutoff.x) discard;
#endif
    c.rgb = c.rgb * _Color.rgb * _Tint.rgb * _ColorScale.x + _AddColor.rgb * _AddColorScale.x;
    if (_UseHDRIntensity.x > 0.5) c.rgb *= exp2(_HDRIntensity.x);
    result = vec4(c.rgb, c.a * _Color.a * _Tint.a);
}
#endif
