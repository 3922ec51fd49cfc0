using Main;
using Main.Common;

namespace Vandrix;

/// <summary>Plays the battle tutorial once more, without touching the player's progress. For the home scene only.</summary>
public sealed class KyConfigMenuContentBattleTutorial : KyConfigMenuContentBase
{
    public void OnButton()
    {
        MainContentViewManager.Instance.SetBlocking(true);
        MainControl.Instance.heroManager.DestroyCurrentHomeHero();
        MainControl.Instance.ChangeTutorialScene(updateTutorialState: false, skipIfPlayed: false);
    }
}
