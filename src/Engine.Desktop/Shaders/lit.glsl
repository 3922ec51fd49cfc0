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
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Cutoff, _MipBias;

#ifdef NEARFADE
uniform vec4 _NearFade;
#endif

vec4 surface()
{
#ifdef NEARFADE
    // Pixels drop out in an even pattern, the more the nearer: the camera may pass through anything. Before what has to be seen
    // one in four is left, farther down than up: there the camera looks along the ground.
    vec2 cell = mod(floor(gl_FragCoord.xy), 2.0), aside = gl_FragCoord.xy - sight.xy;
    aside.y *= aside.y * sightFloor.y < 0.0 ? 0.4 : 1.0;
    float away = 1.0 / gl_FragCoord.w, low = sightFloor.w - away * dot(sightFloor.xyz, vec3(gl_FragCoord.xy, 1.0));
    float free = max(max(dot(aside, aside) * sight.w * 6.0 - 3.0, (away - sight.z) * 6.0 + 5.0), low * 20.0);
    float near = (away - _NearFade.x) * 5.0 + 3.0;
    if (min(low > 0.0 ? max(near, low * 20.0) : near, max(free, 0.5)) < abs(cell.x * 2.0 - cell.y * 3.0)) discard;
#endif
#ifdef MIPBIAS
    vec4 c = texture(_MainTex, vUv, _MipBias.x) * _Color;
#else
    vec4 c = texture(_MainTex, vUv) * _Color;
#endif
#ifdef CUTOUT
    if (c.a < _Cutoff.x) discard;
#endif
    return vec4(c.rgb * vColor.rgb, c.a);
}

#ifdef OUTLINE
uniform vec4 _OutlineColor, _OutlineColorScale, _OutlineAlphaScale, _AuraNoiseMag;
void main()
{
    vec4 c = surface();
    if (_AuraNoiseMag.x > 0.0) c.rgb = vec3(1.0);       // an aura is light, not ink: the surface does not tone it
    result = vec4(c.rgb * _OutlineColor.rgb * _OutlineColorScale.x, c.a * _OutlineAlphaScale.x);
}
#else
in vec3 vNormal;
in vec3 vToCamera;
in vec4 vShade;
uniform vec4 _DstBlend, _HColor, _AddColor, _RampThreshold, _RampSmooth, _EmissionColor, _EmissionIntensity, _EMISSION_ON;
#ifdef FIGURE
uniform vec4 _GREYSCALE_ON, _GreyscaleIntensity, _GreyscaleContrast;
#endif
#ifdef RIM
uniform vec4 _RimColor, _RimMin, _RimMax;
#endif
#ifdef SHADOW
in vec3 vShadow;
uniform sampler2DShadow _ShadowMap;
#endif
#ifdef GLOWMAP
uniform sampler2D _EmissionTex;
#endif
#ifdef GRADATION
uniform sampler2D _WorldGradMap;
uniform vec4 _Use_World_Gradation, _WorldGradRange;     // range: from, to, strength, 0 blends and 1 multiplies
#endif

#ifdef CIRCLES
// The ground within a circle takes on its colour, most of all from afar and toward a border of a broad and a thin line.
vec3 marked(vec3 albedo, vec2 place, float pixel)
{
    float least = 1e9, radius = 0.0;
    vec4 paint = vec4(0.0);
    for (int i = 0; i < 7; i++)
    {
        vec2 way = place - circlePlace[i].xz;
        float beyond = dot(way, way) - circlePlace[i].w * circlePlace[i].w;
        if (beyond < least && circlePlace[i].w > 0.0) { least = beyond; radius = circlePlace[i].w; paint = circleColor[i]; }
    }
    float depth = radius - sqrt(max(least + radius * radius, 0.0)), soft = 1.0 / pixel, line = 0.3 + 2.0 * pixel;
    float inside = clamp(depth * soft + 0.5, 0.0, 1.0), border = clamp((line - depth) * soft + 0.5, 0.0, 1.0);
    float thread = clamp((0.045 - abs(depth - line - 0.045)) * soft + 0.5, 0.0, 1.0) * min(soft * 0.09, 1.0);
    float glow = max(1.0 - depth * 0.4, 0.0);
    albedo = mix(albedo, paint.rgb, inside * paint.a * max(border * 0.92, 0.08 + min(pixel * 2.5, 0.3) + glow * glow * 0.4));
    return mix(albedo, vec3(1.0, 0.98, 0.92), thread * paint.a);
}
#endif

void main()
{
    vec4 c = surface();
    vec3 albedo = c.rgb;
#ifdef CIRCLES
    vec2 onGround = cameraPosition.xz - vToCamera.xz;
    albedo = mix(albedo, marked(albedo, onGround, max(length(fwidth(onGround)) * 0.6, 0.002)), step(0.95, vNormal.y));
#endif
#ifdef GRADATION
    vec3 place = cameraPosition.xyz - vToCamera;
    float along = _Use_World_Gradation.x < 1.5 ? place.x : _Use_World_Gradation.x < 2.5 ? place.z : length(place.xz);
    vec3 mood = texture(_WorldGradMap, vec2((along - _WorldGradRange.x) / (_WorldGradRange.y - _WorldGradRange.x), 0.5)).rgb;
    albedo = mix(albedo, _WorldGradRange.w < 0.5 ? mood : albedo * mood, _WorldGradRange.z);
#endif
    vec3 n = normalize(vNormal);
    float facing = -dot(n, lightDirection.xyz);
    float ramp = smoothstep(_RampThreshold.x - _RampSmooth.x, _RampThreshold.x + _RampSmooth.x, vShade.a + facing * 0.5);
#ifdef SHADOW
    // Faces along the light would show the shadow map's texels as long teeth.
#ifdef FIGURE
    ramp *= mix(1.0, texture(_ShadowMap, vShadow), clamp(facing * 4.0 - 0.3, 0.0, 1.0));
#else
    // On large faces two looks across the texels' diagonal smooth the steps of an edge. Toward the map's border shadows fade out.
    vec3 aside = vec3(0.55, 0.3, 0.0) / float(textureSize(_ShadowMap, 0).x);
    float lit = (texture(_ShadowMap, vShadow + aside) + texture(_ShadowMap, vShadow - aside)) * 0.5;
    vec2 border = abs(vShadow.xy - 0.5);
    ramp *= mix(1.0, lit, clamp(facing * 6.0 - 2.4, 0.0, 1.0) * clamp(5.0 - 10.0 * max(border.x, border.y), 0.0, 1.0));
#endif
#endif
    // The shade deepens a colour: skin turns rosy, white stays light.
    vec3 shade = (0.5 + 0.5 * albedo) * vShade.rgb;
    vec3 color = albedo * mix(shade, max(shade, _HColor.rgb * lightColor.rgb), ramp);
    float distance2 = dot(vToCamera, vToCamera), distance1 = sqrt(distance2);
#ifdef POINTS
    for (int i = 0; i < 4; i++)
    {
        vec3 way = pointPlace[i].xyz - cameraPosition.xyz + vToCamera;
        float part = clamp(1.0 - dot(way, way) / (pointPlace[i].w * pointPlace[i].w), 0.0, 1.0);
        color += albedo * pointColor[i].rgb * (part * part * smoothstep(-0.05, 0.05, dot(way, n)));
    }
#endif
    vec3 glow = _EmissionColor.rgb * (_EmissionIntensity.x * _EMISSION_ON.x);
#ifdef GLOWMAP
    glow *= texture(_EmissionTex, vUv).rgb;
#endif
    color += _AddColor.rgb + glow;
#ifdef RIM
    color += _RimColor.rgb * (smoothstep(_RimMin.x, max(_RimMax.x, _RimMin.x + 0.001), 1.0 - abs(dot(vToCamera, n)) / distance1) * ramp);
#endif
#ifdef FIGURE
    float grey = (dot(color, vec3(0.299, 0.587, 0.114)) - 0.5) * _GreyscaleContrast.x + 0.5;
    color = mix(color, vec3(grey), _GREYSCALE_ON.x * _GreyscaleIntensity.x);
#endif
    float fog = clamp(fogShape.x * distance1 + fogShape.y, 0.0, 1.0) + 1.0 - exp2(-fogShape.z * distance1 - fogShape.w * distance2);
    result = vec4(mix(color, fogColor.rgb, fog), _DstBlend.x == 0.0 ? 1.0 : c.a);       // solid things cover the picture
}
#endif
#endif
#endif
