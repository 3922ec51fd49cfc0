using System.Collections;

namespace Vandrix;

/// <summary>Sets an empty stage for dashing. No lesson of the sequence uses it.</summary>
public sealed class KyBattleDashTutorial : KyBattleTutorialBase
{
    public Transform m_transPlayerPosition = null!;

    protected override IEnumerator StateSetup()
    {
        KyBattleController.HideAllStageLand();
        WarpPlayer(m_transPlayerPosition);
        KyBattleController.SetPlayerCameraFromTeamCamera(null);
        yield break;
    }
}
