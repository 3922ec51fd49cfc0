namespace Vandrix;

/// <summary>Hands the player's hero to the computer, and takes it back.</summary>
public sealed class KyBattleGuiAiButton : Singleton<KyBattleGuiAiButton>
{
    private KyUguiImageSwitch imageSwitch = null!;

    public void OnButtonAi()
    {
        if (!KyBattlePlayerManager.SwitchIsEnableBattleHeroAiMyself()) return;
        if (!KyBattleGuiFooter.IsSlideOut()) KyBattleUtility.UpdateInputStickVisibleForAi();
        KyBattleController.CancelInput();
        KyBattleHeroControl? hero = KyBattleController.GetLocalHeroControl();
        if (hero != null)
        {
            hero.IsHeroActionEnabled = false;
            hero.SetIsInputDash(false);
        }
        imageSwitch.Switch();
    }

    protected override void CreationStep()
    {
        if (CheckInstance()) imageSwitch = GetComponent<KyUguiImageSwitch>()!;
    }
}
