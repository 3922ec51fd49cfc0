namespace Main.Windows;

/// <summary>Tells that a battle needs a free slot for time rewards. It is opened with whether the battle is two on two.</summary>
public sealed class NoDataSlot2 : BaseWindow<bool>
{
    public TextLabel txtMessage = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(bool item) =>
        txtMessage.Text = KyMasterDataText.GetText(item ? TEXT_ID_MAIN.TX_NODATASLOT_BODY_2ON2 : TEXT_ID_MAIN.TX_NODATASLOT_BODY_03);
}
