using Main.Common;
using Main.Util;

namespace Main.Windows;

/// <summary>Asks why a player is to be reported. The answer is the reason's number, or 0.</summary>
public sealed class ReportUser : BaseWindowCallback<VoidItem, int>
{
    public Reason[] reasonItems = [];
    public Button btnSubmit = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        foreach ((int index, Reason reason) in reasonItems.Index())
            reason.tglReason.OnValueChanged.Add(isOn => SetSubmitInteractable(index, isOn));
        btnSubmit.Click.Add(Submit);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(VoidItem item)
    {
        foreach (Reason reason in reasonItems) reason.tglReason.IsOn = false;
        btnSubmit.Interactable = false;
    }

    /// <summary>One reason at most is chosen.</summary>
    private void SetSubmitInteractable(int idx, bool isOn)
    {
        foreach ((int index, Reason reason) in reasonItems.Index()) reason.tglReason.IsOn = isOn && index == idx;
        btnSubmit.Interactable = isOn;
        HomeUtilBase.PlaySwitch(isOn);
    }

    private void Submit()
    {
        DoSubmitDelegate(Array.Find(reasonItems, static reason => reason.tglReason.IsOn)?.valReason ?? 0);
        Close();
    }

    /// <summary>A reason, and the number that the server knows it by.</summary>
    [TemplateRecord]
    public sealed class Reason
    {
        public ToggleButton tglReason = null!;
        public int valReason;
    }
}
