/*
 * Turns the dash notices of its base class into effects on the hero. Initialize looks up the bone
 * of each setting once, and every later change of state sends the effects whose type matches it.
 */
namespace Vandrix;

/// <summary>Plays effects on a hero when its dash begins or ends.</summary>
public sealed class KyBattleFxEffectWhenDashing : KyBattleFxWhenDashingBase
{
    public List<InspectorSetting> settings = [];

    public enum EffectType { DASH_START = 0, DASH_END = 1 }

    public override void Initialize(int heroId, int heroVariation)
    {
        base.Initialize(heroId, heroVariation);
        // Without a control the bones stay unset; the base's frame step then reports no change
        // either, so IsDashStateChange can rely on heroControl.
        if (heroControl == null) return;

        foreach (InspectorSetting setting in settings) setting.Parse(heroControl.Hero.HeroAnimation);
    }

    protected override void IsDashStateChange(bool dashing)
    {
        // Several settings may share a type and are then sent together, in list order.
        foreach (InspectorSetting setting in settings)
        {
            if (setting.effectType != (dashing ? EffectType.DASH_START : EffectType.DASH_END)) continue;

            heroControl!.SendEffect(setting.BaseBoneTransorm, setting.effectName, ref setting.position, ref setting.rotation,
                ref setting.scale, 1, aIsAttach: true, setting.heroAttachType, 0, 0, "");
        }
    }

    [TemplateRecord]
    public sealed class InspectorSetting
    {
        public string effectName = "", baseBoneName = "";
        public EffectType effectType;
        public HeroAttachType heroAttachType;
        public Vector3 position, rotation, scale = Vector3.One;

        private Transform? baseBone;

        public Transform? BaseBoneTransorm => baseBone;

        public void Parse(KyBattleHeroAnimation heroAnimation) => baseBone = heroAnimation.FindTransform(baseBoneName);
    }
}
