namespace Engine.Desktop;

/// <summary>What changes the structure of a program. Each combination is compiled on first use.</summary>
[Flags]
internal enum ShaderVariant
{
    None = 0, Skin = 1, Shadow = 2, Rim = 4, Outline = 8, Depth = 16, CutOut = 32, Points = 64, Gradation = 128, GlowMap = 256,
    Particles = 512, Strips = 1024, Round = 2048, Picture = 4096, Figure = 8192, Projected = 16384, MipBias = 32768,
    Circles = 1 << 20, NearFade = 1 << 21,
}
