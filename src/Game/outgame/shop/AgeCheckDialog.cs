/*
 * Lets the player pick one of three age brackets and hands the choice back to the dialog's opener.
 * StartStep ties each button to Pick, which saves the bracket on this machine and sends it to the
 * server with the month's total. The result is submitted and the dialog closed only when the
 * server has answered.
 */
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Asks for the player's age bracket, and answers when the server has it.</summary>
public sealed class AgeCheckDialog : BaseWindowCallback<VoidItem, AgeCheckResult>
{
    public Button btnAge00 = null!, btnAge01 = null!, btnAge02 = null!;

    protected override void StartStep()
    {
        base.StartStep();
        btnAge00.OnClickUnique(_ => Pick(PurchaseAgeType.Age15Under)).BindTo(this);
        btnAge01.OnClickUnique(_ => Pick(PurchaseAgeType.Age20Under)).BindTo(this);
        btnAge02.OnClickUnique(_ => Pick(PurchaseAgeType.Age21Upper)).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    private void Pick(PurchaseAgeType age)
    {
        PurchaseAgeUtility.SavePurchaseAgeIndex(age);
        var request = new ReqChangeUserAge { age = (int)age, clientMonthlyPurchase = PurchaseAgeUtility.GetCurrentMonthTotalCharge() };
        // A failed request submits nothing and leaves the dialog open, though the bracket saved
        // above stays saved.
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            // Age21Upper has no limit, so only the two lower brackets ask for the charge check.
            DoSubmitDelegate(new AgeCheckResult(needChargeCheck: age != PurchaseAgeType.Age21Upper, age));
            Close();
        }, static _ => { }).BindTo(this);
    }
}

/// <summary>The bracket that was picked, and whether it has a limit to agree to.</summary>
public sealed class AgeCheckResult(bool needChargeCheck, PurchaseAgeType purchaseAgeType)
{
    public bool needChargeCheck { get; set; } = needChargeCheck;
    public PurchaseAgeType purchaseAgeType { get; set; } = purchaseAgeType;
}
