/*
 * Shows one figure from assets that are loaded on demand: ChangeImage and PlayAnimation subscribe
 * to a load and set the sprite or play the clip when it comes. Clips move the figure and call
 * Appear and Vanish to set its alpha, while the talk tweens bring it forward or back. StartStep
 * finds the player and tweens that the other methods need and leaves the figure unseen.
 */
namespace Vandrix;

/// <summary>A figure of a story: its picture, its movements, and whether it speaks.</summary>
public sealed class KyMiniGameLoveVandrixHero : Component
{
    public Image m_imageHero = null!;

    /// <summary>Tweens that bring it forward when it speaks, and back when another one does.</summary>
    public int m_inTalkTweenGroupId, m_outTalkTweenGroupId = 1;
    private ClipPlayer m_animation = null!;
    private AnimationClip? m_currentClip;
    private Tweener[] m_tweeners = [];
    /// <summary>
    /// True from the start, as StartStep poses the figure forward; the first SetTalk therefore
    /// plays nothing, and the first SetUnTalk moves it back.
    /// </summary>
    private bool m_isTalker = true;

    public void ChangeImage(string aPath, string aName, string aOutAnim, string aInAnim) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<Sprite>(aPath + aName, useMemoryCache: true)
            .Subscribe(picture => m_imageHero.Sprite = picture).BindTo(this);

    public void PlayAnimation(string aPath, string aAnim) =>
        YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>(aPath + aAnim, useMemoryCache: true).Subscribe(clip =>
        {
            // The old clip is taken out first, so the player does not gather clips; a null clip
            // just ends the old movement.
            if (m_currentClip != null)
            {
                m_animation.Stop();
                m_animation.RemoveClip(m_currentClip.Name);
            }
            m_currentClip = clip;
            if (clip == null) return;
            m_animation.AddClip(clip, clip.Name);
            m_animation.Play(clip.Name);
        }).BindTo(this);

    public void SetTalk()
    {
        if (!m_isTalker) PlayTweener(m_inTalkTweenGroupId);
        m_isTalker = true;
    }

    public void SetUnTalk()
    {
        if (m_isTalker) PlayTweener(m_outTalkTweenGroupId);
        m_isTalker = false;
    }

    /// <summary>One group plays, the others stop.</summary>
    public void PlayTweener(int aGroupIndex)
    {
        foreach (Tweener tweener in m_tweeners)
        {
            if (tweener.TweenGroup == aGroupIndex) tweener.PlayFromStart();
            else tweener.Enabled = false;
        }
    }

    /// <summary>Called by the movements.</summary>
    public void Appear() => SetAlpha(1);
    public void Vanish() => SetAlpha(0);

    public void ResetGame()
    {
        m_animation.Stop();
        while (m_animation.States.Count > 0) m_animation.RemoveClip(m_animation.States[0].Name);
        m_currentClip = null;
        // Tweens are switched off before the pose is sampled, or a running one would move the
        // figure out of it.
        KyGameUtility.SetIsEnableTweenList(m_tweeners, enable: false);
        KyGameUtility.SampleTweenList(m_tweeners, 1, isFinished: true, m_inTalkTweenGroupId);
        Vanish();
        m_imageHero.Sprite = null;
    }

    protected override void StartStep()
    {
        m_animation = GetComponent<ClipPlayer>()!;
        m_tweeners = GetComponentsInChildren<Tweener>(includeInactive: true);
        Vanish();
        KyGameUtility.SampleTweenList(m_tweeners, 1, isFinished: true, m_inTalkTweenGroupId);
    }

    private void SetAlpha(float alpha) => m_imageHero.Color = m_imageHero.Color with { A = alpha };

    /// <summary>Shown again, it stands as its last movement leaves it.</summary>
    protected override void DisablingStep()
    {
        if (m_currentClip == null || m_animation == null || m_animation[m_currentClip.Name] is not { } state) return;
        m_animation.Play(state.Name);
        // Jumps to the end of the clip, and Sample applies that pose now instead of at a next
        // frame.
        state.NormalizedTime = 1;
        m_animation.Sample();
    }
}
