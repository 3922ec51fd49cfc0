/*
 * Prepares the shader programs ahead of their first real use, one for each call. BeginFrame calls
 * it while IsWarmingUp is set and stores the result there, so the warm-up ends by itself after the
 * 17 entries.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

public sealed partial class GlPainter
{
    /// <summary>
    /// Index of the next entry in the list below; the list is built anew in each call, so its order
    /// and length must not depend on the settings.
    /// </summary>
    private int _warm;

    /// <summary>Compiles a program and uses it for nothing: some cards do half of the work only then. False when all are done.</summary>
    private bool WarmUpNext()
    {
        ShaderVariant light = Pictures.Quality.Shadow ? ShaderVariant.Shadow : ShaderVariant.None;
        ShaderVariant figure = light | ShaderVariant.Figure | (Pictures.Quality.Rim ? ShaderVariant.Rim : ShaderVariant.None);
        ReadOnlySpan<(string File, ShaderVariant Variant)> all =
        [
            ("lit", light), ("lit", figure | ShaderVariant.Skin), ("lit", figure), ("lit", light | ShaderVariant.CutOut),
            ("lit", ShaderVariant.Outline), ("lit", ShaderVariant.Outline | ShaderVariant.Skin), ("lit", ShaderVariant.Depth), ("lit", ShaderVariant.Depth | ShaderVariant.Skin),
            ("lit", light | ShaderVariant.Circles), ("lit", light | ShaderVariant.Circles | ShaderVariant.MipBias),
            ("lit", light | ShaderVariant.NearFade), ("lit", ShaderVariant.Outline | ShaderVariant.NearFade),
            ("effect", ShaderVariant.Particles), ("effect", ShaderVariant.Strips), ("effect", ShaderVariant.None), ("effect", ShaderVariant.Round), ("effect", ShaderVariant.Projected),
        ];
        if (_warm >= all.Length) return false;
        ShaderProgram program = Programs.Get(all[_warm].File, all[_warm].Variant);
        _warm++;
        Gl.Enable(EnableCap.ScissorTest);
        // An empty scissor rectangle throws all pixels away: the card runs the program, but the
        // bound framebuffer stays untouched.
        Gl.Scissor(0, 0, 0, 0);
        ResetState();
        program.Use();
        FullScreen();
        Gl.Disable(EnableCap.ScissorTest);
        return true;
    }
}
