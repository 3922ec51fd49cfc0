using Main;
using Main.Common;

namespace Vandrix;

/// <summary>
/// Plays the battle tutorial once more, without touching the player's progress. For the home scene only, whose screens are left first:
/// nobody waits for the host of a room, and no change is lost.
/// </summary>
public sealed class KyConfigMenuContentBattleTutorial : KyConfigMenuContentBase
{
    public void OnButton()
    {
        MainContentViewManager.Instance.SetBlocking(true);
        MainContentViewManager.Instance.LeaveAll(static () =>
        {
            MainControl.Instance.heroManager.DestroyCurrentHomeHero();
            MainControl.Instance.ChangeTutorialScene(updateTutorialState: false, skipIfPlayed: false);
        });
    }
}
