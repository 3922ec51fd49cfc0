namespace Vandrix;

/// <summary>Gives its hero a pod, and tells the pod what it looks like.</summary>
public sealed class KyBattleSkillN9PodSetting : Component, IHeroComponent
{
    private const string Container = "fx_tb00_pd_container";

    public SceneObject? podPrefab;
    public List<PodUniqueEffect> podUniqueEffectList = [];

    public void Initialize(int heroId, int heroVariation)
    {
        KyBattleHeroControl hero = GetComponent<KyBattleHeroControl>()!;
        var pod = SkillFx.Under(SkillFx.BodyOf(hero.Hero), Container, selfManage: false).Part<KyBattleHeroPdControl>();
        if (pod != null) pod.Initialize(hero, this, heroVariation);
    }

    /// <summary>An effect that the pod shows in one state of its animator.</summary>
    [TemplateRecord]
    public sealed class PodUniqueEffect
    {
        /// <summary>"{variation}" stands for the costume's number.</summary>
        public string effectName = "";

        public string boneName = "", stateName = "";
        public Vector3 positionOffset, rotationOffset, scaleOffset = Vector3.One;
        public bool isUseHeroTransformAsBase;
    }
}
