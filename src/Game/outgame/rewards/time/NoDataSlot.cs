namespace Main.Windows;

/// <summary>Warns that a won battle would bring no time reward. The result is whether the player battles all the same.</summary>
public sealed class NoDataSlot : BaseWindowCallback<Common.VoidItem, bool>
{
    public Button btnBattle = null!;

    /// <summary>Every way of closing answers, since the caller may hold the tap lock until then.</summary>
    public override void Close()
    {
        DoSubmitDelegate(false);
        base.Close();
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnClose!.Click.Add(Close);
        btnBattle.Click.Add(() =>
        {
            DoSubmitDelegate(true);
            Close();
        });
        Manager.Add(this);
        SceneObject.SetActive(false);
    }
}
