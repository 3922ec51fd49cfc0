namespace Vandrix;

/// <summary>Hands the player's hero to the computer, and takes it back.</summary>
public sealed class KyBattleGuiAiButton : Singleton<KyBattleGuiAiButton>
{
    private const int OffPicture = 0, OnPicture = 1;

    private KyUguiImageSwitch imageSwitch = null!;

    /// <summary>For whoever hands over or takes back the hero in the player's place.</summary>
    public static void ShowState(bool isOn)
    {
        if (IsValid) Instance.imageSwitch.SetSprite(isOn ? OnPicture : OffPicture);
    }

    public static void SetIsVisible(bool isVisible)
    {
        if (IsValid) Instance.SceneObject.SetActive(isVisible);
    }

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
        ShowState(KyBattleController.IsActiveVandrixTargetAI());
    }

    protected override void CreationStep()
    {
        if (CheckInstance()) imageSwitch = GetComponent<KyUguiImageSwitch>()!;
    }
}
