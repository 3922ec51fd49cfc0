namespace Main.Windows;

/// <summary>Tells how many users the player may follow from now on.</summary>
public sealed class FollowLimitUp : BaseWindow<int>
{
    public TextLabel txtMaxFollowNum = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(int maxFollowNum) => txtMaxFollowNum.Text = $"{maxFollowNum}";
}
