using System.Reactive;

namespace Main.Windows;

/// <summary>Invites the player to write a review in the store.</summary>
public sealed class ReviewReminderToReview : ReviewDialog
{
    public IObservable<Unit> OpenAsObservable() => Ask().AsUnit();

    protected override void Accept()
    {
        string store = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_REVIEW_STORE_URL_ANDROID);
        if (store.Length > 0) Application.Machine.OpenAddress(store);
    }
}
