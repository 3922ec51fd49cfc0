/*
 * Picks its text from the logged-in user's restriction status on each opening, so the user data
 * must be loaded before then.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Windows;

/// <summary>Tells after the login that the account is restricted or banned.</summary>
public sealed class Restricting : BaseWindowCallback<VoidItem, VoidItem>
{
    private const int NoBattles = 3;

    public TextLabel txtBody = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    /// <summary>
    /// Status 3 gives the restriction text; any other value gives the ban text.
    /// </summary>
    protected override void BeforeOpen(VoidItem item) => txtBody.Text = KyMasterDataText.GetText(
        ObservableUserData.User!.restrictStatus == NoBattles ? TEXT_ID_MAIN.TX_HOME_RESTRICT_BODY1 : TEXT_ID_MAIN.TX_HOME_BAN00);
}
