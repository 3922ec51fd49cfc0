/*
 * Stops its banners and drops their waiting requests before it plays the new one, so a special
 * attack does not queue behind another. The banners in m_cutinList must be
 * KyBattleGuiCutInHeroSkill, or the cast throws.
 */
namespace Vandrix;

/// <summary>Announces a special attack, at once: it takes the place of any other.</summary>
public sealed class KyBattleGuiCutInHeroSkillManager : KyBattleGuiCutInManagerBase<KyBattleGuiCutInHeroSkillManager>
{
    public Color m_colThunderBlue, m_colThunderRed;

    public static void Play(KyBattlePlayer? aPlayer)
    {
        if (!IsValid) return;
        foreach (KyBattleGuiCutInBase cutIn in Instance.m_cutinList) ((KyBattleGuiCutInHeroSkill)cutIn).Stop();
        Instance._play(aPlayer, HeroCutInType.Normal, null);
    }

    public static Color GetColorThunder(KyBattlePlayer aPlayer) =>
        IsValid ? ColorOf(aPlayer, Instance.m_colThunderBlue, Instance.m_colThunderRed) : Color.White;

    protected override void StartStep()
    {
        base.StartStep();
        // They start switched off; _request switches one on when it is needed.
        foreach (KyBattleGuiCutInBase cutIn in m_cutinList) cutIn.SceneObject.SetActive(false);
    }
}
