using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>The last minute of the first match, with everything allowed, and then its result until the reward is shown.</summary>
public sealed class KyBattleDataChipTutorial : KyBattleTeamTutorialBase
{
    public float m_restGameTime = 60;

    private readonly OneShot<Unit> onWaitBattleEndSubject = new(), onWaitShowDataChipSubject = new();

    public IObservable<Unit> WaitBattleEnd() => Run(StateWaitBattleEnd(), onWaitBattleEndSubject);

    public IObservable<Unit> WaitShowDataChip() => Run(StateWaitDispDataChip(), onWaitShowDataChipSubject);

    /// <summary>Its board is larger than some pages, and would look out from below them.</summary>
    public static IObservable<Unit> ShowReward(bool isShown) => Observable.Defer(() =>
    {
        KyBattleGuiGameCallManager.Instance.GetComponent<CanvasGroup>()!.Alpha = isShown ? 1 : 0;
        return Observable.Return(Unit.Default);
    });

    protected override IEnumerator StateSetup()
    {
        yield return StateSetupBattle();
        Battle.SetGameTimer(m_restGameTime);
        KyBattleGuiGameTimeLimit.SetIsEnable(true);
        AllowAllMoves();
        BlockDeck(special: false, equip: false, cards: false);
        ResumeMatch();
    }

    private static IEnumerator StateWaitBattleEnd()
    {
        KyBattleGuiGameTimeLimit.SetIsEnable(true);
        Player.SetAiErrand(AiErrand.TakeLands);
        do
        {
            yield return null;
            Battle.SetGameTimer(MathF.Max(0, Battle.GameTimer - KyGameTimer.Game.unscaledDeltaTime));
        }
        while (Battle.GameTimer > 0 && !Lands.TrueForAll(static land => land.m_completeGroupId == Player.Hero.GroupId));
        KyTutorialManager.Instance.SkipBattleTutorial = static () => { };
        TakeTheLead();
        Battle.EndGame();
    }

    /// <summary>The player's team wins this match in any case, and the lands in its result have to agree.</summary>
    private static void TakeTheLead()
    {
        int own = Player.Hero.GroupId;
        int lead = Lands.Count(land => land.GroupId == own) - Lands.Count(static land => land.GroupId == (int)EGroupId.Red);
        foreach (KyStageLand land in Lands)
        {
            if (lead > 0) return;
            if (land.GroupId == own) continue;
            lead += land.GroupId == (int)EGroupId.Red ? 2 : 1;
            land.CaptureLand(Player);
        }
    }

    private static IEnumerator StateWaitDispDataChip()
    {
        SceneObject calls = KyBattleGuiGameCallManager.Instance.SceneObject;
        do yield return null;
        while (calls.GetComponentInChildren<KyBattleGuiResultTimeReward>() == null
            && calls.GetComponentInChildren<KyBattleGuiResultBattleLoseReward>() == null);
        yield return new WaitSeconds(1);
    }
}
