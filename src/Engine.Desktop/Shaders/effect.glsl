// Light, smoke and marks: no shade, no ink.
#ifdef FRAGMENT
in vec2 vUv;
in vec4 vColor;
#ifdef ROUND
in vec2 vPlate;
#endif
#ifdef PROJECTED
in vec4 vPicture;
in float vFacing;
#endif
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Tint, _ColorScale, _AddColor, _AddColorScale, _UseHDRIntensity, _HDRIntensity, _Cutoff;
void main()
{
#ifdef PROJECTED
    vec3 place = vPicture.xyz / vPicture.w;
    if (vPicture.w <= 0.0 || vFacing <= 0.0 || any(greaterThan(abs(place), vec3(1.0)))) discard;
    vec4 c = texture(_MainTex, vec2(place.x, -place.y) * 0.5 + 0.5);
#else
    vec4 c = texture(_MainTex, vUv) * vColor;
#endif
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
