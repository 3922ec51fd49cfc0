/*
 * Compares the hero's life ratio with that of the frame before, and sends a voice for each item
 * whose threshold lies between the two.
 */
namespace Vandrix;

/// <summary>Lets a hero speak when its life falls through certain shares.</summary>
public sealed class KyBattleFxPlayVoiceByHp : Component, IHeroComponent
{
    public VoiceItem[] VoiceItems = [];

    private KyBattleHeroControl? heroControl;
    /// <summary>
    /// Starts above any usual threshold, so a hero first seen with little life speaks at once.
    /// </summary>
    private float lastHpRatio = float.MaxValue;

    public void Initialize(int heroId, int heroVariation) => heroControl = GetComponent<KyBattleHeroControl>();

    protected override void FrameStep()
    {
        if (heroControl == null) return;

        float ratio = heroControl.Hero.GetRatioHp();
        foreach (VoiceItem item in VoiceItems)
        {
            // At a threshold of 0.5, a fall from 0.6 to 0.5 speaks and one from 0.5 to 0.4 does
            // not.
            if (lastHpRatio <= item.HpRatioThreshold || ratio <= 0 || ratio > item.HpRatioThreshold) continue;

            string name = item.AssetNames.Length > 0 ? item.AssetNames[Randoms.Range(0, item.AssetNames.Length)] : "";
            heroControl.SendVoice(name, item.GroupId, 0, null, false);
        }
        lastHpRatio = ratio;
    }

    [TemplateRecord]
    public sealed class VoiceItem
    {
        /// <summary>Chance picks one of them; without any, one of the group.</summary>
        public string[] AssetNames = [];
        public int GroupId;
        public float HpRatioThreshold;
    }
}
