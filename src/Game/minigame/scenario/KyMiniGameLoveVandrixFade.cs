/*
 * Fades an image by moving its alpha towards a target each frame, in unscaled time. FadeIn and
 * FadeOut start from the present alpha through Begin, SetIn and the SetOut methods jump there
 * through Set, and callers poll IsComplete, which stays true until the next fade begins.
 */
namespace Vandrix;

/// <summary>A plate that covers what lies behind it.</summary>
public sealed class KyMiniGameLoveVandrixFade : Component
{
    public enum State { None, FadeIn, FadeOut, Complete }

    public Image m_imageFade = null!;

    /// <summary>Seconds of the whole way from clear to covered.</summary>
    public float m_fadeTime = 0.5f;
    private State m_state;
    private float m_targetAlpha;

    public bool IsComplete() => m_state == State.Complete;

    public void SetIn() => Set(m_imageFade.Color with { A = 0 });
    public void SetOut(Color aCol) => Set(aCol with { A = 1 });
    public void SetOutBlack() => SetOut(Color.Black);
    public void SetOutWhite() => SetOut(Color.White);

    /// <summary>Uncovers, from as much as is covered now.</summary>
    public void FadeIn(Color aCol, float aTime) => Begin(aCol, aTime, 0, State.FadeIn);
    public void FadeOut(Color aCol, float aTime, float aAlpha) => Begin(aCol, aTime, aAlpha, State.FadeOut);

    protected override void FrameStep()
    {
        if (m_state is not (State.FadeIn or State.FadeOut)) return;
        // m_fadeTime covers alpha 0 to 1, so shorter ways take less: with 1 second, from 0.5 to 0
        // takes half a second.
        float step = KyGameTimer.System.unscaledDeltaTime / m_fadeTime, alpha = m_imageFade.Color.A;
        alpha += m_state == State.FadeOut ? step : -step;
        // Negated so that NaN also ends the fade: 0 seconds in a frame of 0 length gives 0 / 0,
        // and the alpha becomes the target.
        bool isOver = !(m_state == State.FadeOut ? alpha < m_targetAlpha - float.Epsilon : alpha > m_targetAlpha + float.Epsilon);
        if (isOver) (alpha, m_state) = (m_targetAlpha, State.Complete);
        m_imageFade.Color = m_imageFade.Color with { A = alpha };
    }

    private void Set(Color color)
    {
        m_imageFade.Color = color;
        m_targetAlpha = color.A;
        m_state = State.Complete;
    }

    private void Begin(Color color, float seconds, float target, State state)
    {
        m_imageFade.Color = color with { A = m_imageFade.Color.A };
        m_fadeTime = seconds;
        m_targetAlpha = target;
        m_state = state;
    }
}
