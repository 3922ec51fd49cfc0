/*
 * Plays one card picture in or out by running a chosen set of tweens and waiting for their end.
 * Play sets sprites, badge and rarity parts, then calls Run with the group that fits the rarity;
 * Reverse calls Run for whatever is active. Run starts the tweens and leaves AwaitEnd to restore
 * their durations and, if asked, hide the card. CreationStep must come first, since it records the
 * durations and alphas that each play starts from.
 */
using System.Collections;

namespace Main.World;

/// <summary>A large card before the home's hero, moved by the tweens below it: group 1 for common cards, 2 for rare ones.</summary>
public sealed class CardImage : Component
{
    private const int CommonGroup = 1, RareGroup = 2, RareStars = 4;

    [TemplateField(Required = true)] public Image m_imageCardBase = null!, m_imageCard = null!, m_imageStar = null!;
    [TemplateField(Required = true)] public TextLabel m_textLimitBreak = null!, m_textName = null!;

    /// <summary>The parts of the burst: those of every card, and those of each two stars.</summary>
    public SceneObject[] imgRarityCommon = [], imgRarity1 = [], imgRarity2 = [], imgRarity3 = [], imgRarity4 = [];
    public FxCardPositionFixer? tweenPosFixer;

    private (Tweener Tween, float Duration)[] m_tweens = [];
    private (CanvasGroup Group, float Alpha)[] m_tweensAlpha = [];
    /// <summary>
    /// The star_max of the last card given. A Play without a card still chooses its tween group by
    /// it.
    /// </summary>
    private int cardRare;
    private Routine? m_play;

    /// <param name="card">none leaves name and rarity as they were</param>
    /// <param name="effect">with the burst</param>
    /// <param name="deactive">it is gone at the end</param>
    public void Play(KyMasterDataCardRecord? card, int limitBreak, Sprite? imgCard, Sprite? imgStar, Sprite? imgCardBase,
        bool effect, bool deactive, float timeModifier, bool reverse)
    {
        m_imageCard.Sprite = imgCard;
        m_imageStar.Sprite = imgStar;
        m_imageCardBase.Sprite = imgCardBase;
        m_imageCard.Enabled = imgCard != null;
        m_imageStar.Enabled = imgStar != null;
        m_imageCardBase.Enabled = imgCardBase != null;
        // Clears the bands of the previous card first, as Show switches on only the band of the
        // new one.
        SetActive([.. imgRarityCommon, .. imgRarity1, .. imgRarity2, .. imgRarity3, .. imgRarity4], false);
        SetLimitBreakText(limitBreak);
        // Has to follow SetLimitBreakText, which switches the badge on; at 0 it is hidden again
        // here.
        Badge.SetActive(limitBreak != 0);
        if (card is not null) Show(card, effect);
        SceneObject.SetActive(true);

        // A play that was broken off can leave a group half faded, so each starts from its
        // recorded alpha.
        foreach ((CanvasGroup group, float alpha) in m_tweensAlpha) group.Alpha = alpha;
        // Names the group to leave out, so tweens outside both groups play for each card. With 3
        // stars group 2 is left out, with 4 stars group 1.
        int leftOut = cardRare < RareStars ? RareGroup : CommonGroup;
        Run(tween => tween.TweenGroup != leftOut, timeModifier, !reverse, deactive);
    }

    /// <summary>Goes the way back, and is gone.</summary>
    public void Reverse() => Run(static tween => tween.SceneObject.ActiveInHierarchy, 1, isForward: false, deactive: true);

    public void SetLimitBreakText(int limitBreak)
    {
        Badge.SetActive(true);
        m_textLimitBreak.Text = limitBreak.ToString();
    }

    protected override void CreationStep()
    {
        Tweener[] tweens = GetComponentsInChildren<Tweener>();
        // The durations are recorded before any play. Run multiplies these and not the present
        // values, so modifiers do not pile up: 0.5 at 0.1 runs as 0.05, and the next play at 1 is
        // back at 0.5.
        m_tweens = Array.ConvertAll(tweens, static tween => (tween, tween.Duration));
        // A fade without a group of its own uses the one on its object; the second OfType drops
        // those that have neither.
        m_tweensAlpha = [.. tweens.OfType<AlphaTween>()
            .Select(static tween => tween.Group == null ? tween.GetComponent<CanvasGroup>() : tween.Group)
            .OfType<CanvasGroup>().Select(static group => (group, group.Alpha))];
        foreach (Tweener tween in tweens) tween.Enabled = false;
    }

    protected override void StartStep()
    {
        // A play begun before this step must stay visible, so only an unused card is hidden.
        if (m_play is null) SceneObject.SetActive(false);
    }

    private SceneObject Badge => m_textLimitBreak.Transform.Parent!.SceneObject;

    private static void SetActive(SceneObject[] parts, bool isActive) => Array.ForEach(parts, part => part.SetActive(isActive));

    private void Show(KyMasterDataCardRecord card, bool effect)
    {
        cardRare = card.star_max;
        m_textName.Text = card.Name();
        // Two star values share a band: 3 and 4 give imgRarity2, 5 and 6 give imgRarity3, and 7 or
        // more give imgRarity4.
        SceneObject[] band = cardRare switch { < 3 => imgRarity1, < 5 => imgRarity2, < 7 => imgRarity3, _ => imgRarity4 };
        SetActive([.. imgRarityCommon, .. band], effect);
        if (tweenPosFixer != null) tweenPosFixer.FixTweener(card.id);
    }

    /// <summary>Takes over from the play before it, whose end must not hide what is shown now.</summary>
    private void Run(Func<Tweener, bool> isPlayed, float timeModifier, bool isForward, bool deactive)
    {
        StopRoutine(m_play);
        foreach ((Tweener tween, float duration) in m_tweens)
        {
            (tween.Duration, tween.Enabled) = (duration * timeModifier, false);
            if (isPlayed(tween)) tween.PlayFromStart(isForward);
        }
        m_play = StartRoutine(AwaitEnd(deactive));
    }

    private IEnumerator AwaitEnd(bool deactive)
    {
        // Waiting for one after the other lasts as long as the longest. Looping tweens are passed
        // over because they would never end, and those not played are disabled and pass at once.
        foreach ((Tweener tween, _) in m_tweens)
            while (tween.Style == LoopStyle.Once && tween.IsActiveAndEnabled) yield return null;
        foreach ((Tweener tween, float duration) in m_tweens) tween.Duration = duration;
        if (deactive) SceneObject.SetActive(false);
    }
}
