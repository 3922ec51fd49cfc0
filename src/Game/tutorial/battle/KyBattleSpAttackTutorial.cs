using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Waits in the match until the team holds some lands, fills the gauge, and has the player use the hero skill.</summary>
public sealed class KyBattleSpAttackTutorial : KyBattleTeamTutorialBase
{
    /// <summary>The clock of this battle stands at 0 until its last lesson.</summary>
    public bool m_isUseTutorialBeginTime;
    public float m_tutorialBeginTime = 60;
    public bool m_isUseLandCaptureCount = true;
    public int m_tutorialBeginLandCaptureCount = 4;

    /// <summary>Of the gauge, in a second of real time.</summary>
    public float m_gaugeUpSpeed = 500;

    private readonly OneShot<Unit> onWaitBattle = new(), onFillSkillGaugeMax = new(), onWaitInputSkill = new(), onWaitExecSkill = new();

    private static KyBattlePlayerSkillGauge Gauge => Player.BattlePlayer.m_battlePlayerSkillGauge;

    public IObservable<Unit> WaitBattle() => Run(StateWaitBattle(), onWaitBattle);

    public IObservable<Unit> FillSkillGaugeMax() => Run(StateFillSkillGaugeMax(), onFillSkillGaugeMax);

    public IObservable<Unit> WaitInputSkill() => Run(StateWaitInputSkill(), onWaitInputSkill);

    public IObservable<Unit> WaitExecSkill() => Run(StateWaitExecSkill(), onWaitExecSkill);

    protected override IEnumerator StateSetup()
    {
        yield return StateSetupBattle();
        Gauge.ResetCurrentValue();
        AllowAllMoves();
        BlockDeck(special: true, equip: true, cards: false);
        KyBattlePlayerManager.SetIsEnableSpecial(true);
        ResumeMatch();
    }

    private static bool CanUseSpecial() => !IsDashing(Player) && Player.CanSpecialSkillAttack();

    private static int CountOwnLands()
    {
        int count = 0;
        foreach (KyStageLand land in Lands)
            if (land.m_completeGroupId == Player.Hero.GroupId) count++;
        return count;
    }

    private IEnumerator StateWaitInputSkill()
    {
        KyBattleController.DisableStickInput();
        BlockDeck(special: false, equip: true, cards: true);
        yield return WaitForMove(Player.CanSpecialSkillAttack, Player.IsInputSpecialAttack);
    }

    private static IEnumerator StateWaitExecSkill()
    {
        KyBattleHero hero = Player.Hero;
        while (!hero.IsSpecialAttaking() && Player.IsInputSpecialAttack()) yield return null;
        while (hero.IsSpecialAttaking()) yield return null;
        hero.ResetMuteki();
        KyBattleController.EnableStickInput();
        BlockDeck(special: false, equip: false, cards: false);
        yield return new WaitSeconds(2);
    }

    private IEnumerator StateWaitBattle()
    {
        Player.SetAiErrand(AiErrand.TakeLands);
        while (m_isUseTutorialBeginTime && KyBattleController.GameTimer <= m_tutorialBeginTime) yield return null;
        while (m_isUseLandCaptureCount && CountOwnLands() < m_tutorialBeginLandCaptureCount) yield return null;
        KyBattleDeckCardManager.BlockCardSkill(true, AllSlots);
        while (!CanUseSpecial()) yield return null;
        yield return TakeAside(CanUseSpecial);
    }

    private IEnumerator StateFillSkillGaugeMax()
    {
        KyBattleDeckHeroManager.BlockSpecialSkill(false);
        while (Gauge.GetFillRatio() < 1)
        {
            yield return null;
            Gauge.AddGauge(Time.UnscaledDelta * m_gaugeUpSpeed);
        }
    }
}
