namespace Main.Windows;

/// <summary>Shows the monthly limit of an age bracket. The answer is whether the player agrees to it.</summary>
public sealed class ChargeCheckDialog : BaseWindowCallback<AgeCheckResult, bool>
{
    public TextLabel txtLimitAmount = null!;
    public Button btnSubmit = null!, btnCancel = null!;

    /// <summary>One for each bracket.</summary>
    public string[] limitAmount = [];

    protected override void StartStep()
    {
        base.StartStep();
        btnSubmit.OnClickUnique(_ => Answer(true)).BindTo(this);
        btnCancel.OnClickUnique(_ => Answer(false)).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(AgeCheckResult item) => txtLimitAmount.Text = limitAmount[(int)item.purchaseAgeType];

    private void Answer(bool agrees)
    {
        DoSubmitDelegate(agrees);
        Close();
    }
}
