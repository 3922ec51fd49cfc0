/*
 * Gathers the views of the account screens in one singleton, where each public field holds a view
 * and a read-only property of similar name hands it out.
 */
using Main.Account.Account;
using Main.Account.DeckEdit;
using Main.Account.Hero;
using Main.Account.Phrase;
using Main.Account.Profile;
using Main.Common;

namespace Main.Account;

/// <summary>Knows the screens about the player's own things.</summary>
public sealed class AccountControl : Singleton<AccountControl>
{
    /// <summary>
    /// The null! only quiets the compiler: a field stays null until something assigns it, so a view
    /// must be assigned before it is used.
    /// </summary>
    public HeroListView herListView = null!;
    public Abatar.HeroProfileView heroProfileview = null!;
    public EditDeckView2 editDeckView2 = null!;
    public Abatar.CardGacha.CardInfoView cardInfoView = null!;
    public Analyze.AnalyzeBattleView analyzeBattleView = null!;
    public PhraseSlotView phraseSlotView = null!;
    public PhraseListView phraseListView = null!;
    public ProfileView profileView = null!;
    public AccountView accountView = null!;
    public MenuCardView menuCardView = null!;

    /// <summary>
    /// Reads the field at each call, so a view assigned later is seen without further steps.
    /// </summary>
    public HeroListView HeroListView => herListView;
    public Abatar.HeroProfileView HeroProfileView => heroProfileview;
    public EditDeckView2 EditDeckView2 => editDeckView2;
    public Abatar.CardGacha.CardInfoView CardInfoView => cardInfoView;
    public Analyze.AnalyzeBattleView AnalyzeBattleView => analyzeBattleView;
    public PhraseSlotView PhraseSlotView => phraseSlotView;
    public PhraseListView PhraseListView => phraseListView;
    public ProfileView ProfileView => profileView;
    public AccountView AccountView => accountView;
    public MenuCardView MenuCardView => menuCardView;

    /// <summary>
    /// Needs profileView to be assigned first.
    /// </summary>
    public void ShowProfileView() => profileView.Show();
}
