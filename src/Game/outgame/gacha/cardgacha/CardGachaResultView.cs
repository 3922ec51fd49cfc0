/*
 * Shows one card with its level, copies, limit break and skill, together with the energy gained.
 * BeforeDisplay picks the source from the shared view arguments: a box, an exchange or a draw.
 * Each source goes through Fill, which remembers the card, starts the energy count and calls
 * SetData. SetData reads the player's current card data, so it can run again alone when the detail
 * screen is left.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.World;
using message;
using static Vandrix.KyMasterDataUtility;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Abatar.CardGacha;

/// <summary>One card that the player has just got, from a draw, an exchange or a box: how it stands now, and the energy it gave.</summary>
public sealed class CardGachaResultView : MainContentView
{
    private const float HidingFactor = 0.3f;

    public TextLabel txtTitle = null!, txtCardLevel = null!, txtAquiredCount = null!, txtRequireCount = null!;
    public TextLabel txtLimitBreakable = null!, txtPar = null!;
    public SceneObject imgLimitBreakable = null!;
    public TextLabel txtSkillInfo = null!, txtSkillCoolDown = null!, txtSkillCast = null!;
    public TextLabel txtAddBattleExp = null!, txtAddBonusBattleExp = null!;
    public CountTextTween twnAddTotalBattleExp = null!;

    /// <summary>The template says where it leads.</summary>
    public Button btnToReinforce = null!;
    public RectTransform limitLevelTextRoot = null!;

    /// <summary>Its place, and how far it moves aside for a card that can be recycled.</summary>
    public Vector2 defaultLimitLevelText, offsetLimitLevelText;

    /// <summary>
    /// Set by Fill only. SetData depends on it, also on the way back from the detail screen, when
    /// Fill does not run.
    /// </summary>
    private int tmpCardId;

    private static MainViewArgs Args => MainViewArgs.Instance;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => DrawResults.Prepare(() =>
    {
        Args.ShowCardImage = Args.HideCardImage = false;
        // The box comes first, then the exchange, and the draw is what remains. The first two
        // clear their mark when shown, or the next visit would take them for new.
        if (Args.ResOpenTimeReward is { } box) return ShowTimeReward(box);
        return Args.FromExchangeCard ? ShowExchange(Args.ResExchangeCard!) : ShowDraw(Args.ResPlayCardGacha!, Args.GachaCardIndex);
    });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // The card's values are read afresh after the detail screen, but the energy is not counted
        // up a second time.
        if (preview is CardInfoView) SetData();
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        CardImageControl.Instance.Hide(HidingFactor);
        return Observable.Return(true);
    }

    public void SetData()
    {
        // The card, its skill and the player's copy must all exist; a missing one throws here.
        KyMasterDataCardRecord card = KyMasterDataCard.Instance.GetRecordById(tmpCardId)!;
        KyMasterDataCardSkillRecord skill = KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id)!;
        structure.CardInfo owned = ObservableUserData.Card.Get(tmpCardId)!;
        KyMasterDataCardExp.LevelData growth = DrawResults.GrowthOf(owned);
        // The growth data tell how far the limit can be broken now. With 1 break done and 2
        // possible the mark is shown; with 2 of 2 it is not.
        bool isBreakable = owned.limitBreak < growth.limitBreak;
        imgLimitBreakable.SetActive(isBreakable);
        txtAquiredCount.Text = $"{growth.acquiredCount}";
        // Reads "-" once the card has reached its highest limit break.
        txtRequireCount.Text = DrawResults.RequiredCopies(owned, growth);
        txtLimitBreakable.Text = isBreakable ? LIMIT_BREAK_TEXT02 : LIMIT_BREAK_TEXT01;
        foreach (TextLabel label in (ReadOnlySpan<TextLabel>)[txtLimitBreakable, txtAquiredCount, txtPar, txtRequireCount])
            label.Color = isBreakable ? LIMIT_BREAK_COLOR02 : LIMIT_BREAK_COLOR01;
        txtCardLevel.Text = $"{growth.level}";
        txtSkillInfo.Text = skill.Info();
        // The cast cuts off any fraction: 7.5 would be shown as 7.
        txtSkillCoolDown.Text = $"{(int)card.timer_skill_max}";
        txtSkillCast.Text = skill.CastTime();
        Vector2 aside = CardInfoView.IsTargetOfRecycleUR(owned) ? offsetLimitLevelText : Vector2.Zero;
        // Reckoned from the default place each time, so calling SetData repeatedly does not push
        // the text further aside.
        limitLevelTextRoot.AnchoredPosition = defaultLimitLevelText + aside;
    }

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
    }

    private IObservable<Unit> ShowTimeReward(ResOpenTimeReward box)
    {
        Fill(TX_HOME_MENU_DATA_CHIP_RESULT, box.cardInfo!.cardId, box.addBattleExp, box.addBattleExpPrime);
        // Only the shared argument is cleared; the local box is still needed for the card's limit
        // break below.
        Args.ResOpenTimeReward = null;
        return CardImageControl.Instance.ShowCardBackAsObservable(tmpCardId, box.cardInfo.limitBreak);
    }

    private IObservable<Unit> ShowExchange(ResExchangeCard exchange)
    {
        Args.FromExchangeCard = false;
        Fill(TX_MAIN_MENU_ABATAR_ROOT_CARD_GACHA_RESULT, exchange.forUpdate!.cardId, exchange.addBattleExp, exchange.addBattleExpPrime);
        return Observable.Return(Unit.Default);
    }

    /// <summary>The one card of a single draw is on the stage already.</summary>
    private IObservable<Unit> ShowDraw(ResPlayCardGacha draw, int index)
    {
        // A bonus list that is too short gives 0, whereas the card and its energy must exist at
        // this index.
        int bonus = draw.addBattleExpPrime.ElementAtOrDefault(index);
        Fill(TX_MAIN_MENU_ABATAR_ROOT_CARD_GACHA_RESULT, draw.forUpdate[index].cardId, draw.addBbattleExp[index], bonus);
        // Matches only a list of exactly one entry whose count is 1. One entry with count 10, or
        // two entries, brings the card up from its back.
        return draw.forEffect is [{ count: 1 }]
            ? Observable.Return(Unit.Default)
            : CardImageControl.Instance.ShowCardBackAsObservable(tmpCardId, ObservableUserData.Card.Get(tmpCardId)!.limitBreak);
    }

    private void Fill(TEXT_ID_MAIN title, int cardId, int energy, int bonus)
    {
        txtTitle.Text = KyMasterDataText.GetText(title);
        // The id must be set before SetData below, which looks the card up by it.
        Args.CardId = tmpCardId = cardId;
        // The total counts up from 0 to the sum of both: 100 energy and a bonus of 20 end at 120.
        DrawResults.ShowEnergy(txtAddBattleExp, txtAddBonusBattleExp, twnAddTotalBattleExp, energy, bonus);
        SetData();
    }
}
