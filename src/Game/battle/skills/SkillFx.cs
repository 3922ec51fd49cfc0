namespace Vandrix;

/// <summary>The ways in which skills put an effect into the world. All answer none for an effect that is missing.</summary>
public static class SkillFx
{
    private const string BodyBone = "Character1_Reference";

    /// <param name="selfManage">the caller keeps the effect and ends it; otherwise it is pooled and ends by itself</param>
    public static SceneObject? Under(Transform? parent, string name, bool selfManage = true, Vector3 offset = default) =>
        KyBattleFactory.CreateEffect(name, offset, Quaternion.Identity, Vector3.One, 1, parent, true, selfManage);

    /// <inheritdoc cref="Under"/>
    public static SceneObject? At(Vector3 position, Quaternion rotation, string name, bool selfManage = false, float scale = 1) =>
        KyBattleFactory.CreateEffect(name, position, rotation, new Vector3(scale), 1, null, false, selfManage);

    /// <summary>In the hero's colour, going along with it without turning. The caller keeps it.</summary>
    public static SceneObject? Following(KyBattleHeroControl hero, string name)
    {
        SceneObject? effect = At(hero.Transform.Position, hero.Transform.Rotation, name, selfManage: true);
        if (effect == null) return null;
        effect.GetOrAddComponent<KyAttachPosition>().AttachTransform = hero.Transform;
        KyBattleUtility.AdaptTeamColor(effect, hero.Hero.GroupColorId);
        return effect;
    }

    /// <summary>Where effects hang that go along with the whole hero.</summary>
    public static Transform BodyOf(KyBattleHero hero)
    {
        Transform? bone = hero.m_heroAnim.FindTransform(BodyBone);
        return bone != null ? bone : hero.Transform;
    }

    /// <summary>Gives an effect its hero's team colour, and lets the viewer's colour filter know whose it is.</summary>
    public static void DressFor(this SceneObject? effect, KyBattleHeroControl owner)
    {
        KyBattleUtility.AdaptTeamColor(effect, owner.Hero.GroupColorId);
        KyBattleUtility.AdaptColorFilterOwner(effect, owner.UserId, owner.Hero.GroupColorId, aDisableInReplay: false);
    }

    /// <summary>Sets an effect's timer anew, if it has one.</summary>
    public static void EndAfter(this SceneObject? effect, float seconds)
    {
        var timer = effect.Part<KyDestroyTimer>();
        if (timer == null) return;
        timer.DestroyTime = seconds;
        timer.Play();
    }

    /// <summary>The component of an effect that may be missing.</summary>
    public static T? Part<T>(this SceneObject? effect) where T : Component => effect != null ? effect.GetComponent<T>() : null;
}
