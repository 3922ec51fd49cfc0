// Figures and stages: two tones with a coloured ink line.
#ifdef FRAGMENT
#if defined(DEPTH) && !defined(CUTOUT)
void main() { }
#elif defined(DEPTH)
in vec2 vUv;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Cutoff;
void main() { if (texture(_MainTex, vUv).a * _Color.a < _Cutoff.x) discard; }
#else
in vec2 vUv;
in vec4 vColor;
in vec4 vTint;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Cutoff, _AddColor, _GREYSCALE_ON, _GreyscaleIntensity, _GreyscaleContrast;

vec4 surface()
{
    vec4 c = texture(_MainTex, vUv) * _Color;
#ifdef CUTOUT
    if (c.a < _Cutoff.x) discard;
#endif
    c.rgb *= mix(vColor.rgb, vTint.rgb * (0.35 + 0.65 * vColor.rgb), vColor.a);
    return c;
}

#ifdef OUTLINE
uniform vec4 _OutlineColor, _OutlineColorScale, _OutlineAlphaScale;
void main()
{
    vec4 c = surface();
    result = vec4(c.rgb * _OutlineColor.rgb * _OutlineColorScale.x, c.a * _OutlineAlphaScale.x);
}
#else
in vec3 vNormal;
in vec3 vWorld;
in vec4 vShade;
uniform vec4 _HColor, _SColor, _RampThreshold, _RampSmooth, _EmissionColor, _EmissionIntensity, _EMISSION_ON;
#ifdef RIM
uniform vec4 _RimColor, _RimMin, _RimMax;
#endif
#ifdef SHADOW
uniform sampler2DShadow _ShadowMap;
#endif
#ifdef GLOWMAP
uniform sampler2D _EmissionTex;
#endif
#ifdef GRADATION
uniform sampler2D _WorldGradMap;
uniform vec4 _Use_World_Gradation, _WorldGradRange;     // range: from, to, strength, 0 blends and 1 multiplies
#endif

void main()
{
    vec4 c = surface();
    vec3 albedo = c.rgb;
#ifdef GRADATION
    float along = _Use_World_Gradation.x < 1.5 ? vWorld.x : _Use_World_Gradation.x < 2.5 ? vWorld.z : length(vWorld.xz);
    vec3 mood = texture(_WorldGradMap, vec2((along - _WorldGradRange.x) / (_WorldGradRange.y - _WorldGradRange.x), 0.5)).rgb;
    albedo = mix(albedo, _WorldGradRange.w < 0.5 ? mood : albedo * mood, _WorldGradRange.z);
#endif
    vec3 n = normalize(vNormal);
    // A hidden place falls into the shade earlier: that draws the dark under chin, hair and hems.
    float light = dot(n, -lightDirection.xyz) * 0.5 + 0.5 - (1.0 - vShade.a) * 0.24;
    float ramp = smoothstep(_RampThreshold.x - _RampSmooth.x, _RampThreshold.x + _RampSmooth.x, light);
#ifdef SHADOW
    ramp *= texture(_ShadowMap, (shadowMatrix * vec4(vWorld + n * 0.04, 1.0)).xyz);
#endif
    // The shade deepens a colour: skin turns rosy, white stays light.
    vec3 dark = albedo * mix(vec3(1.0), albedo, 0.5) * _SColor.rgb * vShade.rgb;
    vec3 color = mix(dark, albedo * _HColor.rgb * lightColor.rgb, ramp) * mix(0.86, 1.0, vShade.a);
    vec3 toCamera = cameraPosition.xyz - vWorld;
    float distance2 = dot(toCamera, toCamera), distance1 = sqrt(distance2);
#ifdef RIM
    color += _RimColor.rgb * (smoothstep(_RimMin.x, max(_RimMax.x, _RimMin.x + 0.001), 1.0 - abs(dot(toCamera, n)) / distance1) * ramp);
#endif
#ifdef POINTS
    for (int i = 0; i < 4; i++)
    {
        vec3 way = pointPlace[i].xyz - vWorld;
        float part = clamp(1.0 - dot(way, way) / (pointPlace[i].w * pointPlace[i].w), 0.0, 1.0);
        color += albedo * pointColor[i].rgb * (part * part * smoothstep(-0.05, 0.05, dot(way, n)));
    }
#endif
    vec3 glow = _EmissionColor.rgb * (_EmissionIntensity.x * _EMISSION_ON.x);
#ifdef GLOWMAP
    glow *= texture(_EmissionTex, vUv).rgb;
#endif
    color += _AddColor.rgb + glow;
    float grey = (dot(color, vec3(0.299, 0.587, 0.114)) - 0.5) * _GreyscaleContrast.x + 0.5;
    color = mix(color, vec3(grey), _GREYSCALE_ON.x * _GreyscaleIntensity.x);
    float fog = clamp(fogShape.x * distance1 + fogShape.y, 0.0, 1.0) + 1.0 - exp2(-fogShape.z * distance1 - fogShape.w * distance2);
    result = vec4(mix(color, fogColor.rgb, fog), c.a);
}
#endif
#endif
#endif
