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
uniform vec4 _Color, _Tint, _ColorScale, _AddColor, _AddColorScale, _UseHDRIntensity, _HDRIntensity, _Cutoff, _Tones, _Erosion;

// Three tones of one colour: the picture's red runs from its deep one over the colour itself to its pale one.
// With erosion the shape does not fade but wastes away, the greenest places first.
vec4 toned(vec4 picture)
{
    vec3 deep = vColor.rgb * (0.3 + 0.52 * vColor.rgb), pale = mix(vColor.rgb, vec3(1.0, 0.99, 0.93), 0.8);
    float tone = picture.r * 2.0 - 1.0;
    float left = _Erosion.x > 0.5 ? clamp((vColor.a - picture.g * 0.93) * 16.0, 0.0, 1.0) : vColor.a;
    return vec4(mix(vColor.rgb, tone < 0.0 ? deep : pale, abs(tone)), picture.a * left);
}

void main()
{
#ifdef PROJECTED
    vec3 place = vPicture.xyz / vPicture.w;
    if (vPicture.w <= 0.0 || vFacing <= 0.0 || any(greaterThan(abs(place), vec3(1.0)))) discard;
    vec4 c = texture(_MainTex, vec2(place.x, -place.y) * 0.5 + 0.5);
#elif defined(ROUND)
    vec4 c = texture(_MainTex, vUv) * vColor;
#else
    vec4 c = texture(_MainTex, vUv);
    c = _Tones.x > 0.5 ? toned(c) : c * vColor;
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
