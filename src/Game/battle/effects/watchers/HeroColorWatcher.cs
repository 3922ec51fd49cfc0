/*
 * Compares the hero's state with the one applied last, every frame, and starts a fade only when
 * they differ. Initialize finds the hero and the colour component and applies the normal look;
 * until then frames do nothing. Derived classes supply the test, the look and the storage for the
 * last state.
 */
namespace Vandrix;

/// <summary>Fades a hero's model to another colour while the hero is in some state, and back afterwards.</summary>
public abstract class HeroColorWatcher : Component, IHeroComponent
{
    public Color NormalColor;
    public float NormalOutlineAlphaScale = 1;
    /// <summary>In seconds.</summary>
    public float TransitionTime;

    private KyBattleHeroControl? heroControl;
    private KyHeroColorChange? heroColorChange;

    protected abstract (Color Color, float OutlineAlphaScale) StateLook { get; }
    protected abstract bool IgnoresTimeScale { get; }
    /// <summary>What has been applied last.</summary>
    protected abstract bool WasInState { get; set; }

    public virtual void Initialize(int heroId, int heroVariation)
    {
        heroControl = GetComponent<KyBattleHeroControl>();
        heroColorChange = GetComponentInChildren<KyHeroColorChange>();
        Apply(false);
    }

    protected abstract bool IsInState(KyBattleHeroControl hero);

    protected override void FrameStep()
    {
        if (heroControl != null && IsInState(heroControl) != WasInState) Apply(!WasInState);
    }

    private void Apply(bool isInState)
    {
        // Recorded even when there is no colour component, so that FrameStep does not apply the
        // same change again every frame.
        WasInState = isInState;
        (Color color, float outline) = isInState ? StateLook : (NormalColor, NormalOutlineAlphaScale);
        if (heroColorChange != null) heroColorChange.SetColor(color, outline, TransitionTime, IgnoresTimeScale);
    }
}
