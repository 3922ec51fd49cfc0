namespace Vandrix;

/// <summary>A special that weakens and slows those around its hero.</summary>
public sealed class KyBattleSkillWitheringAuraHero : AuraHero
{
    /// <summary>The sound of its end begins so many seconds early.</summary>
    private const float endSePlayTimeDelta = 1.5f;

    private const float ColorFadeSeconds = 0.3f;

    private KyHeroColorChange? heroColorChange;
    private bool isEndSePlayed = true;

    public void Initialize(KyBattleHeroControl heroControl, float range, float duration,
        float attackDefenceDownRatio, float speedDownRatio, float debuffDuration)
    {
        CreateField<KyBattleSkillWitheringAuraField>(heroControl, "WitheringAuraField", duration, range)
            .Initialize(heroControl, attackDefenceDownRatio, speedDownRatio, debuffDuration);
        PrepareEffect("fx_ex00_special_loop", range);
    }

    /// <summary>Those who are inside already leave and come in anew.</summary>
    public override void TurnOn()
    {
        if (m_field == null) return;
        isEndSePlayed = false;
        m_field.SetActive(false);
        base.TurnOn();
    }

    public override void TurnOff()
    {
        base.TurnOff();
        if (heroColorChange != null) heroColorChange.SetColor(Color.White, 1, ColorFadeSeconds, false);
    }

    protected override void StartStep() => heroColorChange = GetComponentInChildren<KyHeroColorChange>();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (isEndSePlayed || lifeTime > endSePlayTimeDelta) return;
        isEndSePlayed = true;
        KyAudioManager.PlaySe3D("se_ex00_skill_original00_end", Transform.Position);
    }
}
