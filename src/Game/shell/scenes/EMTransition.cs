using System.Collections;

namespace Vandrix;

/// <summary>Covers and uncovers the picture along a pattern.</summary>
[Requires(typeof(RawImage))]
public sealed class EMTransition : Component
{
    private static readonly int s_gradation = Shader.PropertyId("_Gradation");
    private static readonly int s_cutoff = Shader.PropertyId("_Cutoff");
    private static readonly int s_invert = Shader.PropertyId("_Invert");

    [TemplateField] private Texture? m_gradationTexture;
    [TemplateField] private float m_duration = 1;
    [TemplateField] private bool m_playOnAwake = true;
    [TemplateField] private bool m_flipAfterAnimation;
    [TemplateField] private bool m_flip;
    [TemplateField] private bool m_invert;
    [TemplateField] private bool m_ignoreTimeScale;
    [TemplateField] private bool m_pingPong;
    [TemplateField] private AnimationCurve m_curve = AnimationCurve.Linear(0, 0, 1, 1);
    private float m_threshold;
    private Routine? m_play;

    [TemplateField] public UiEvent onTransitionStart { get; private set; } = new();
    [TemplateField] public UiEvent onTransitionComplete { get; private set; } = new();

    /// <summary>The pattern.</summary>
    public Texture? gradationTexture
    {
        get => m_gradationTexture;
        set
        {
            m_gradationTexture = value;
            if (Image.Material != null) Image.Material.SetTexture(s_gradation, value);
        }
    }

    /// <summary>In seconds.</summary>
    public float duration
    {
        get => m_duration;
        set => m_duration = MathF.Max(value, 0);
    }

    /// <summary>It plays once when it starts.</summary>
    public bool playOnAwake
    {
        get => m_playOnAwake;
        set => m_playOnAwake = value;
    }

    /// <summary>Each play goes the other way.</summary>
    public bool flipAfterAnimation
    {
        get => m_flipAfterAnimation;
        set => m_flipAfterAnimation = value;
    }

    /// <summary>The curve runs backwards.</summary>
    public bool flip
    {
        get => m_flip;
        set => m_flip = value;
    }

    /// <summary>Dark places of the pattern are covered first.</summary>
    public bool invert
    {
        get => m_invert;
        set
        {
            m_invert = value;
            if (Image.Material != null) Image.Material.SetInt(s_invert, value ? 1 : 0);
        }
    }

    /// <summary>It goes on while time is stopped.</summary>
    public bool ignoreTimeScale
    {
        get => m_ignoreTimeScale;
        set => m_ignoreTimeScale = value;
    }

    /// <summary>The threshold over the play, both 0 to 1.</summary>
    public AnimationCurve curve
    {
        get => m_curve;
        set => m_curve = value;
    }

    /// <summary>1: the picture is clear; 0: it is covered.</summary>
    public float threshold
    {
        get => m_threshold;
        set
        {
            m_threshold = value;
            if (Image.Material != null) Image.Material.SetFloat(s_cutoff, value);
        }
    }

    /// <summary>What covers the picture.</summary>
    public Color Color => Image.Color;

    private RawImage Image => GetComponent<RawImage>()!;
    private float Now => m_ignoreTimeScale ? Time.UnscaledNow : Time.Now;

    /// <summary>From the beginning of the curve; a play under way ends unheard.</summary>
    public void Play()
    {
        m_threshold = m_curve.Evaluate(0) > 0.5f ? 1 : 0;
        if (!m_pingPong) onTransitionStart.Raise();
        m_play?.Stop();
        Routine play = StartRoutine(Run());
        if (play.IsRunning) m_play = play;              // else it is over, and its listeners may have started the next one
    }

    public void SetStateBlackOut() => Hold(0);
    public void SetStateOpened() => Hold(1);

    public void SetColor(Color color) => Image.Color = color;
    public void SetTexture(Texture? texture) => Image.Texture = texture;
    public void SetGradationTexture(Texture? texture) => gradationTexture = texture;

    /// <summary>The pattern and the present state go over to it.</summary>
    public void ChangeMaterial(Material material)
    {
        Image.Material = material;
        (threshold, gradationTexture, invert) = (m_threshold, m_gradationTexture, m_invert);
    }

    /// <summary>The curve from its end to its beginning.</summary>
    public AnimationCurve FlipCurve() =>
        new([.. m_curve.Keys.Reverse().Select(static key => new Keyframe(1 - key.Time, key.Value, -key.OutTangent, -key.InTangent))]);

    public void FlipAnimationCurve() => m_curve = FlipCurve();

    /// <summary>What the template has set goes over to the surface.</summary>
    protected override void CreationStep()
    {
        if (m_gradationTexture != null) SetGradationTexture(m_gradationTexture);
        invert = m_invert;
    }

    protected override void StartStep()
    {
        if (m_flip) FlipAnimationCurve();
        if (m_playOnAwake) Play();
    }

    private void Hold(float value)
    {
        m_play?.Stop();
        threshold = value;
    }

    private IEnumerator Run()
    {
        for (float start = Now; Now - start < m_duration;)
        {
            threshold = m_curve.Evaluate((Now - start) / m_duration);
            yield return null;
        }
        if (m_pingPong)
        {
            if (m_duration <= 0) yield return null;
            TurnRound();
            Play();
            yield break;
        }
        threshold = m_curve.Evaluate(1);
        if (m_flipAfterAnimation) TurnRound();
        onTransitionComplete.Raise();
    }

    private void TurnRound()
    {
        m_flip = !m_flip;
        FlipAnimationCurve();
    }
}
