using System.Reactive.Linq;
using Main.CacheData;
using Network.WebSocket;
using structure;

namespace Main.Account.DeckEdit;

// The cached decks differ from the server's only while this screen is in use.
public sealed partial class EditDeckView2
{
    /// <summary>The decks and the main deck's number, as the server last confirmed them.</summary>
    private List<DeckInfo> backup = [];
    private int m_savedDeckNo;

    /// <summary>The screen is the present one, or lies below it.</summary>
    private bool m_isEditing;

    /// <summary>Sends the changed decks, and makes the edited one the main deck and the one that friends see.</summary>
    public IObservable<bool> SaveDeck()
    {
        var request = new message.ReqSetDeckList { mainDeckNo = currentDeckIndex, friendDeckNo = currentDeckIndex };
        request.deck.AddRange(ObservableUserData.Deck.List().Where(IsChanged));
        if (request.deck.Count == 0 && currentDeckIndex == m_savedDeckNo)
        {
            SetMainDeck(m_savedDeckNo);
            return Observable.Return(true);
        }

        return ObservableSocket.Request(request)
            .Do(TakeAnswer, error => OutgameDialogManager.Instance.ShowInfomationDialog(error, BeginAnew))
            .Select(static _ => true);
    }

    private static void SetMainDeck(int deckNo)
    {
        if (ObservableUserData.User is { } user) user.mainDeckNo = user.friendDeckNo = deckNo;
    }

    private bool IsChanged(DeckInfo deck, int position) =>
        deck.iconNo != backup[position].iconNo || !deck.SlotCards().SequenceEqual(backup[position].SlotCards());

    private void TakeAsSaved()
    {
        backup = ObservableUserData.Deck.List().ConvertAll(Protocol.VdxSerializer.Copy);
        m_savedDeckNo = ObservableUserData.User!.mainDeckNo;
    }

    private void TakeAnswer(message.ResSetDeckList answer)
    {
        SetMainDeck(currentDeckIndex);
        foreach (DeckInfo deck in answer.deck) ObservableUserData.Deck.Put(deck);
        TakeAsSaved();
    }

    /// <summary>Nobody knows what the server has now: the home logs in again, and the decks are asked for anew.</summary>
    private void BeginAnew()
    {
        DropEdits();
        KyGameStatus.Instance.user = null;
        KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false);
    }

    private void DropEdits()
    {
        m_isEditing = false;
        if (ObservableUserData.Deck.Count() == 0) return;
        foreach (DeckInfo deck in backup) ObservableUserData.Deck.Put(Protocol.VdxSerializer.Copy(deck));
        SetMainDeck(m_savedDeckNo);
        ObservableUserData.Deck.LastUpdate = DateTime.MinValue;
    }
}
