namespace Vandrix;

/// <summary>Lets the player skip the running lesson, when that shows it.</summary>
public sealed class KyBattleGuiTutorialSkipButton : Singleton<KyBattleGuiTutorialSkipButton>
{
    public static void SetIsEnable(bool aIsEnable)
    {
        if (IsValid) Instance.SceneObject.SetActive(aIsEnable);
    }

    public void OnButtonSkip()
    {
        if (KyTutorialManager.IsValid) KyTutorialManager.Instance.SkipBattleTutorial?.Invoke();
    }

    protected override void StartStep() => SceneObject.SetActive(false);
}
