/*
 * Edits the player's battle phrases in m_edited, a working copy of the server's list org. A tap on
 * a slot stores its place here and opens PhraseListView; on return BeforeDisplayOnBack puts the
 * picked id into that place and SetChatData draws the page again. OnBackButton compares the two
 * lists and sends the whole edited one if they differ.
 */
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Account.Phrase;

/// <summary>The phrases that the player can say in battle, page by page. They are saved when the screen is left.</summary>
public sealed class PhraseSlotView : MainContentView
{
    private const int None = -1;

    /// <summary>Greetings for everybody, and words for the own team.</summary>
    public PhraseSlot phraseAllSlot = null!, phraseBattleSlot = null!;

    public SceneObject m_greetingHeading = null!, m_strategyHeading = null!;

    /// <summary>A tab for each page.</summary>
    public TabButtonPanel tabButtonPanel = null!;

    /// <summary>As the server has confirmed them, and as they are being edited.</summary>
    private List<int> org = [], m_edited = [];
    /// <summary>
    /// The place in m_edited that the next pick fills. It stays set after a pick and goes back to
    /// None when the screen is left.
    /// </summary>
    private int selectPhraseSlotIdx = None;

    /// <summary>
    /// Looks at the edited list, so a phrase that was just picked counts as in use before it is
    /// saved.
    /// </summary>
    internal bool IsUsing(int phraseId) => m_edited.Contains(phraseId);

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataExItemMessage>(),
        ObservableUserData.GetPhraseList(true),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.EXITEM)).ThenShow(() =>
    {
        org = [.. ObservableUserData.PhraseList.List()];
        // A list of its own: if both names shared one list, an edit would change org too and
        // OnBackButton would find nothing to save.
        m_edited = [.. org];
        tabButtonPanel.Init(0);
        SetChatData();
    });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        int picked = MainViewArgs.Instance.PhraseId;
        // Both are needed: an id of 0 means that the player came back without a pick, and None
        // would be no valid index below.
        if (picked == 0 || selectPhraseSlotIdx == None) return;
        m_edited[selectPhraseSlotIdx] = picked;
        SetChatData();
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        // The order counts too: the same phrases in other places are a change.
        if (!m_edited.SequenceEqual(org)) Save();
        selectPhraseSlotIdx = None;
        return base.OnBackButton(preview);
    }

    public void SetSelectPhraseSlotIdx(int idx) => selectPhraseSlotIdx = idx;

    /// <summary>Shows the present page.</summary>
    public void SetChatData()
    {
        const int Page = KyMasterDataUtility.PHRASE_COUNT_PAGE;
        int first = Math.Max(0, tabButtonPanel.CurrentTabIndex) * Page;
        // Places are numbered before Skip, so slotIdx refers to the whole list and not to the
        // page. If a page had 4 places, tab 1 would show places 4 to 7, and a pick for its first
        // slot would go to m_edited[4].
        List<PhraseSlotItem> page = [.. m_edited
            .Select(static (id, place) => new PhraseSlotItem { slotIdx = place, record = KyMasterDataExItemMessage.GetRecordById(id) })
            .Skip(first)
            .Take(Page)];
        Show(phraseAllSlot, m_greetingHeading, page, MASTER_EXITEM_ID.TO_ALL);
        Show(phraseBattleSlot, m_strategyHeading, page, MASTER_EXITEM_ID.TO_FRIEND);
    }

    protected override void StartStep()
    {
        tabButtonPanel.OnSelectTab.Add(_ => SetChatData());
        base.StartStep();
    }

    private static void Show(PhraseSlot panel, SceneObject heading, List<PhraseSlotItem> page, MASTER_EXITEM_ID type)
    {
        panel.DataSource = page.FindAll(item => item.record?.type == (int)type);
        heading.SetActive(panel.DataSource.Count > 0);
        // Numbers run from 1 within each panel, so both kinds on a page have their own number 1.
        foreach ((int index, PhraseSlotItem item) in panel.DataSource.Index()) item.displayIdx = index + 1;
        panel.UpdateItems();
    }

    /// <summary>Until the server has answered nobody knows what it has: whoever needs the phrases before that asks anew.</summary>
    private void Save()
    {
        var request = new ReqUpdateProfile { user = new structure.User() };
        request.user.phrase.AddRange(m_edited);
        ObservableUserData.PhraseList.LastUpdate = DateTime.MinValue;
        // Not bound to this view, which is being left while the request is on its way. The
        // handlers are static and touch only the shared user data.
        ObservableSocket.Request(request).Subscribe(static answer =>
        {
            List<int> saved = answer.user!.phrase;
            if (ObservableUserData.User is { } own) ObservableUserData.Replace(own.phrase, saved);
            ObservableUserData.PhraseList.Refill(saved);
        }, static error =>
        {
            if (error is ResultException refusal && refusal.Result() == packet.Result.ERROR_INVALID_NAME)
                MainUtility.Tell(TX_HOME_COMMON_INFO, TX_SIGNUP_ERROR_NAME_EMPTY);
        });
    }
}
