/*
 * Swaps its picture for smoke when something on the hero's layer enters its trigger, and stays
 * destroyed until ResetGame. The hit sets m_isDestroy, and the next Move copies it to
 * m_preIsDestroy, so IsTrgDestroy holds only between the two. Whoever counts the score has to read
 * it before moving the enemy again.
 */
namespace Vandrix;

/// <summary>Something that the hero's weapon gets points for.</summary>
public sealed class KyMiniGameZaveVuradeEnemy : KyMiniGameZaveVuradeObj, ITrigger2D
{
    public int m_score;
    public SceneObject m_goImage = null!, m_goSmoke = null!;
    public float m_probability;

    private bool m_isDestroy, m_preIsDestroy;
    private Tweener[] m_smokeTweeners = [];

    public int Score => m_score;
    public bool IsDestroy => m_isDestroy;

    /// <summary>Since the last move.</summary>
    public bool IsTrgDestroy => m_isDestroy && !m_preIsDestroy;

    /// <summary>Not used: the game weighs its kinds of enemies itself.</summary>
    public float Probability
    {
        get => m_probability;
        set => m_probability = value;
    }

    public override void Move(float aScrollSpeed)
    {
        base.Move(aScrollSpeed);
        m_preIsDestroy = m_isDestroy;
    }

    public void ResetGame()
    {
        m_goImage.SetActive(true);
        m_goSmoke.SetActive(false);
        m_isDestroy = m_preIsDestroy = false;
    }

    public void OnTriggerEnter2D(BoxCollider2D other)
    {
        // A destroyed enemy ignores further touches, so smoke and sound start once until
        // ResetGame.
        if (m_isDestroy || other.SceneObject.Layer != KyMiniGameBody.LAYER_ID_HERO) return;
        m_isDestroy = true;
        m_goSmoke.SetActive(true);
        KyGameUtility.PlayTweenListBegining(m_smokeTweeners, forward: true);
        m_goImage.SetActive(false);
        KyAudioManager.PlaySe("se_ui_game_pop00");
    }

    /// <summary>
    /// Inactive tweeners are included because the smoke is hidden while the enemy is whole.
    /// </summary>
    protected override void _onAwake() => m_smokeTweeners = m_goSmoke.GetComponentsInChildren<Tweener>(includeInactive: true);
}
