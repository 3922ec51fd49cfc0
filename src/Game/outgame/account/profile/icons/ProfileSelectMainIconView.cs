/*
 * Holds the number of the chosen main icon until the player submits it. Setup gives the starting
 * number, which BeforeDisplay marks once the icons are loaded. A chosen cell calls
 * SelectMainIconNo, which stores the number and moves the mark, and the submit button passes the
 * stored number to the profile's view.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>The choice of the icon that everybody sees beside the player's name.</summary>
public sealed class ProfileSelectMainIconView : MainContentView
{
    public Button btnSubmit = null!;
    public ProfileSelectMainIconList selectMainIconList = null!;
    [NotInTemplate] public int newMainIconNo;

    public void Setup(int iconNo) => newMainIconNo = iconNo;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) =>
        ProfileView.LoadIcons().ThenShow(() => selectMainIconList.SetData(newMainIconNo));

    public void SelectMainIconNo(int iconNo)
    {
        newMainIconNo = iconNo;
        selectMainIconList.UpdateSelection(iconNo);
    }

    protected override void StartStep()
    {
        btnSubmit.Click.Add(() =>
        {
            AccountControl.Instance.ProfileView.SelectMainIconNo(newMainIconNo);
            Back();
        });
        base.StartStep();
    }
}
