/*
 * Loads the three sprites of a card and plays them on one of three CardImage displays: back,
 * front, or the one that turns between them. The loading streams are deferred, so nothing is
 * fetched until someone subscribes; when the sprites arrive, cardId and imgCards are stored and
 * the display starts. Flip, Hide and SetLimitBreak load nothing and work with that stored state,
 * so a card should have been loaded before them. Play is the one place that passes it on to a
 * display.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Main.World;

/// <summary>Shows one card large on the home stage: at the back, in front, or on its way from one place to the other.</summary>
public sealed class CardImageControl : Singleton<CardImageControl>
{
    /// <summary>
    /// A factor on the tweens' durations, not a time: a duration of 0.5 becomes 0.05.
    /// </summary>
    private const float FrontHidingTime = 0.1f;

    [TemplateField(Required = true)] public CardImage backCardImage = null!, frontCardImage = null!, frontToBackImage = null!;
    [TemplateField(Required = true)] public SceneObject imgHideHero = null!, imgChargeEnergy = null!;
    [TemplateField(Required = true)] public AlphaTween imgLevelUp = null!;

    /// <summary>Picture, stars and frame.</summary>
    private IList<Sprite?> imgCards = [null, null, null];
    private int limitBreak;

    /// <summary>0 while none is shown.</summary>
    public int cardId { get; private set; }

    public IObservable<Unit> ShowCardBackAsObservable(int cardId, int limitBreak)
    {
        // Stored at the call itself, while the images wait for a subscription.
        this.limitBreak = limitBreak;
        return LoadImagesAsObservable(cardId, back: true, effect: false);
    }

    public IObservable<Unit> ShowCardFrontAsObservable(int cardId, int limitBreak, bool effect)
    {
        this.limitBreak = limitBreak;
        return LoadImagesAsObservable(cardId, back: false, effect);
    }

    /// <summary>One value when the card begins to move. For a card that the table lacks another stands in.</summary>
    public IObservable<Unit> LoadImagesAsObservable(int cardId, bool back, bool effect) => Observable.Defer(() =>
    {
        KyMasterDataCard cards = KyMasterDataCard.Instance;
        KyMasterDataCardRecord card = cards.GetRecordById(cardId) ?? cards.GetRecordById(KyMasterDataCard.FAIL_SAFE_CARD_ID)!;
        // Zip waits for all three and keeps their order, on which the indexes 0 to 2 in Play
        // depend.
        return Observable.Zip(
            Load(cards.GetSkillCardHighResoFileById(card.id)),
            Load(card.ImageRarity()),
            Load(cards.GetSkillCardBackHighResoFileById(card.attr_type, card.star_max))).Do(sprites =>
            {
                imgHideHero.SetActive(effect);
                (this.cardId, imgCards) = (card.id, sprites);
                // The burst belongs to the front only. With back and effect both true, imgHideHero
                // is still switched on, but the card plays without it.
                Play(back ? backCardImage : frontCardImage, effect: effect && !back);
            }).AsUnit();
    });

    public void LoadImages(int cardId, bool back, bool effect) => LoadImagesAsObservable(cardId, back, effect).Subscribe().BindTo(this);
    public void FrontToBack() => Flip(reverse: false);
    public void BackToFront() => Flip(reverse: true);

    /// <param name="durationModifier">counts for a card that has been turned</param>
    public void Hide(float durationModifier)
    {
        imgHideHero.SetActive(false);
        imgChargeEnergy.SetActive(false);
        frontToBackImage.SceneObject.SetActive(false);
        // The front leaves quickly, the back by its own Reverse. After a flip neither is active,
        // so the back display takes the place of the turned card and plays out at the caller's
        // pace.
        if (frontCardImage.SceneObject.ActiveSelf) Play(frontCardImage, deactive: true, time: FrontHidingTime, reverse: true);
        else if (backCardImage.SceneObject.ActiveSelf) backCardImage.Reverse();
        else Play(backCardImage, deactive: true, time: durationModifier, reverse: true);
        // Cleared last, because Play looks up the card's record by this id.
        cardId = 0;
    }

    public void SetLimitBreak(int limitBreak)
    {
        this.limitBreak = limitBreak;
        // Displays that are not active get the stored number with their next Play.
        foreach (CardImage display in (ReadOnlySpan<CardImage>)[backCardImage, frontCardImage, frontToBackImage])
            if (display.SceneObject.ActiveSelf) display.SetLimitBreakText(limitBreak);
    }

    public void EffectLevelUp()
    {
        // Set to the start before the object is activated, so no earlier value shows. The Finished
        // handler from StartStep hides it again.
        imgLevelUp.Value = 0;
        imgLevelUp.SceneObject.SetActive(true);
        imgLevelUp.PlayFromStart();
    }

    public void EffectChargeEnergy(bool on) => imgChargeEnergy.SetActive(on);

    protected override void StartStep() => imgLevelUp.Finished.Add(() => imgLevelUp.SceneObject.SetActive(false));

    /// <summary>
    /// A missing path still gives one value, null, as Zip would otherwise never deliver. CardImage
    /// disables a picture without a sprite.
    /// </summary>
    private static IObservable<Sprite?> Load(string? path) =>
        path is null ? Observable.Return<Sprite?>(null) : YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(path, true);

    /// <summary>
    /// Both resting displays go off, so only the turning one is seen; the same tweens serve both
    /// ways, played backwards for back to front.
    /// </summary>
    private void Flip(bool reverse)
    {
        imgHideHero.SetActive(false);
        backCardImage.SceneObject.SetActive(false);
        frontCardImage.SceneObject.SetActive(false);
        Play(frontToBackImage, reverse: reverse);
    }

    private void Play(CardImage display, bool effect = false, bool deactive = false, float time = 1, bool reverse = false)
    {
        // The lookup may find no record; the display then keeps its earlier name and rarity.
        KyMasterDataCardRecord? card = KyMasterDataCard.Instance.GetRecordById(cardId);
        display.Play(card, limitBreak, imgCards[0], imgCards[1], imgCards[2], effect, deactive, time, reverse);
    }
}
