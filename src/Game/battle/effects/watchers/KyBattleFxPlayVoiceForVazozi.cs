/*
 * Follows the hero's CanHide flag frame by frame: each change plays the sound effect, and a change
 * to true also sends a voice if the last one is long enough ago.
 */
namespace Vandrix;

/// <summary>Lets a hero be heard when its dash begins and ceases to hide it.</summary>
public sealed class KyBattleFxPlayVoiceForVazozi : Component, IHeroComponent
{
    public int VoiceGroupId;
    /// <summary>Real seconds between two voices.</summary>
    public float playTimeThreahold = 1;

    private KyBattleHeroControl? heroControl;
    private bool lastIsDashing;
    /// <summary>
    /// With the default gap of 1, this lets the first voice through as soon as SinceStart is above
    /// 0.
    /// </summary>
    private float lastPlayTime = -1;

    public void Initialize(int heroId, int heroVariation) => heroControl = GetComponent<KyBattleHeroControl>();

    public void PlayVoice()
    {
        if (heroControl != null) heroControl.SendVoice(VoiceGroupId);
    }

    public void PlaySE()
    {
        if (heroControl != null) heroControl.SendSE("se_ng00_action_original01");
    }

    protected override void FrameStep()
    {
        // Past this line the two differ, so flipping lastIsDashing makes it equal to CanHide.
        if (heroControl == null || heroControl.CanHide == lastIsDashing) return;

        lastIsDashing = !lastIsDashing;
        if (lastIsDashing && Time.SinceStart - lastPlayTime > playTimeThreahold)
        {
            lastPlayTime = Time.SinceStart;
            PlayVoice();
        }
        PlaySE();
    }
}
