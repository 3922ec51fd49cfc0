namespace Vandrix;

/// <summary>Lets the player skip the running lesson, when that shows it.</summary>
public sealed class KyBattleGuiTutorialSkipButton : Singleton<KyBattleGuiTutorialSkipButton>
{
    public static void SetIsEnable(bool aIsEnable)
    {
        if (IsValid) Instance.SceneObject.SetActive(aIsEnable);
    }

    public void OnButtonSkip() => KyTutorialManager.Instance.SkipBattleTutorial();

    protected override void StartStep() => SceneObject.SetActive(false);
}
