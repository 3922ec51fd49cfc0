using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Shows the player's team, and begins the first match.</summary>
public sealed class KyBattleTeamTutorial : KyBattleTeamTutorialBase
{
    public CameraParam m_teamViewParam = new();

    private readonly OneShot<Unit> onStartBattleSubject = new();

    public static void ResetPlayerPosition() => KyBattleController.GetAllPlayer().ForEach(SendToStart);

    public IObservable<Unit> StartBattle() => Run(StateStartBattle(), onStartBattleSubject);

    protected override IEnumerator StateSetup()
    {
        ResetPlayerPosition();
        yield return StateSetupBattle();
        ResetPlayerPosition();
        AllowAllMoves();
        BlockDeck(special: true, equip: true, cards: true);
        KyBattleGuiStageLandNameManager.SetIsVisible(false);
        ShowLandCounts();
        KyBattlePlayerManager.SetIsEnableSpecial(false);
        KyBattlePlayerManager.ResetLevel();
        SetTutorialCamera(m_teamViewParam);
        KyBattleController.SkipPlyaerCameraInterporlation();
        ShowLandPlates();
    }

    private static IEnumerator StateStartBattle()
    {
        KyBattleController.SetPlayerCamera(null);
        yield return new WaitSeconds(2);
        Battle.ResumeGame();
    }
}
