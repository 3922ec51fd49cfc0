/*
 * Shows a card's picture with its frame and star badge, plays the tweens once and then puts the
 * object away. Play starts the Show routine, which has Dress fill the images, waits for StartStep
 * to find the tweens, runs them and ends in Suspend. Suspend either deactivates the object for
 * reuse or destroys it, depending on IsCached.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The card that flashes up over the hero who uses it.</summary>
public sealed class KyFxHeroSkill : Component
{
    private const int MostStars = 11;

    public Image m_imageCardBase = null!, m_imageCard = null!, m_imageStar = null!;

    /// <summary>The frames, from one star up.</summary>
    public Sprite?[] m_sprRedCardBases = [], m_sprGreenCardBases = [], m_sprBlueCardBases = [];

    /// <summary>The badges, from no star up.</summary>
    public Sprite?[] m_sprStars = [];

    /// <summary>
    /// Null until StartStep has run; Show waits on that, since Play may be called earlier.
    /// </summary>
    private Tweener[]? m_tweens;

    /// <summary>It hides at its end, to be used again.</summary>
    public bool IsCached { get; set; }
    public bool IsActive => SceneObject.ActiveSelf;

    public void Play(KyCardReal aCard) => StartRoutine(Show(aCard));
    public void Resume() => SceneObject.SetActive(true);

    public void Suspend()
    {
        if (IsCached) SceneObject.SetActive(false);
        else Destroy(SceneObject);
    }

    protected override void StartStep() => m_tweens = GetComponentsInChildren<Tweener>();

    private static void Choose(Image image, Sprite?[] sprites, int index)
    {
        // An index past the end takes the last sprite: index 11 of 6 sprites gives number 5. An
        // empty array leaves the image unchanged.
        if (sprites.Length > 0) image.Sprite = sprites[Math.Min(index, sprites.Length - 1)];
    }

    private IEnumerator Show(KyCardReal card)
    {
        if (Dress(card))
        {
            while (m_tweens is null) yield return null;
            foreach (Tweener tween in m_tweens) tween.PlayFromStart();
            // Waiting for the tweens in turn lasts as long as the longest, as those that have
            // ended are passed without a wait.
            foreach (Tweener tween in m_tweens)
                while (tween.Enabled) yield return null;
        }
        // Also reached when Dress fails, so a card without a picture is put away at once.
        Suspend();
    }

    /// <returns>false when the card's picture is not loaded</returns>
    private bool Dress(KyCardReal card)
    {
        if (card.m_mdCardRecordLink is not { } record) return false;
        Texture? picture = KyBattleFactory.GetCardImage(record.file);
        if (picture == null) return false;
        m_imageCard.Sprite = Sprite.FromTexture(picture);
        // Kept within 1 to 11, so a record with 0 stars counts as 1.
        int stars = Math.Clamp(record.star_max, 1, MostStars);
        // Badges begin at no star and frames at one, hence the different indexes: 3 stars take
        // badge 3 and frame 2.
        Choose(m_imageStar, m_sprStars, stars);
        Sprite?[] frames = card.GetAttributeType() switch
        {
            EAttributeType.Fire => m_sprRedCardBases,
            EAttributeType.Water => m_sprBlueCardBases,
            EAttributeType.Tree => m_sprGreenCardBases,
            _ => [],
        };
        Choose(m_imageCardBase, frames, stars - 1);
        return true;
    }
}
