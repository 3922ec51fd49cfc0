/*
 * Creates, places and removes the effects that a hero's clips ask for. SendEffect works out a pose
 * from the attach type, lets CreateEffect copy the template of that name, and keeps the copy in
 * m_createdEffects, where DeleteEffect and DestroyAllEffects look for it. What CreateEffect
 * returns to another caller is not in that list. Templates must have been stored by
 * CreateEffectTemplateCache before, or no name is found.
 */
namespace Vandrix;

public sealed partial class KyHeroHomeTimelineHandler
{
    private readonly Dictionary<string, SceneObject> effectTemplateDictionary = [];
    private readonly List<SceneObject> m_createdEffects = [];

    /// <summary>In place of those that it had. Of two with one name the first counts.</summary>
    public void CreateEffectTemplateCache(SceneObject[] effectTemplates)
    {
        effectTemplateDictionary.Clear();
        foreach (SceneObject template in effectTemplates) effectTemplateDictionary.TryAdd(template.Name, template);
    }

    public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        // A number outside the enum would otherwise fall into the last arm of the switch below.
        if (!Enum.IsDefined(aAttachType)) return;
        // A base named Camera is emitter as well as bone, so the effect takes the camera's
        // rotation; with another base the emitter is the hero's own transform. Without a base the
        // emitter is also the bone.
        Transform emitter = aBase != null && aBase.SceneObject.Name == "Camera" ? aBase : Transform, bone = aBase == null ? emitter : aBase;
        Transform turner = aAttachType == HeroAttachType.Position ? emitter : bone;
        Quaternion turn = Maths.Euler(aOffrot);
        Vector3 place = bone.Position + turner.TransformDirection(aOffset);
        (Vector3 Place, Quaternion Rotation, Transform? Parent) pose = aAttachType switch
        {
            HeroAttachType.None => (emitter.Position + aOffset, emitter.Rotation * turn, null),
            HeroAttachType.All => aIsAttach ? (aOffset, turn, bone) : (place, bone.Rotation * turn, null),
            _ => (place, emitter.Rotation * turn, aIsAttach ? emitter : null),
        };
        // All with attachment gives offset and turn as seen from the bone, so they must be read as
        // local. The other poses are in world space, and without a parent the flag changes
        // nothing.
        bool isLocal = aAttachType == HeroAttachType.All;
        SceneObject? effect = CreateEffect(aName, pose.Place, pose.Rotation, aOffscale, aParticleScale, pose.Parent, isLocal);
        if (effect == null) return;
        m_createdEffects.Add(effect);
        if (hero != null && effect.GetComponent<MedalEffectSwitch>() is var medal && medal != null) medal.Setup(hero.GetMedalEffectColor());
        // What is left hangs on the emitter although its place was reckoned from the bone, so a
        // follower has to keep it at the bone with the same offset.
        if (pose.Parent == null || isLocal) return;
        KyAttachPosition follower = effect.GetOrAddComponent<KyAttachPosition>();
        (follower.AttachTransform, follower.RotationTransform, follower.OffsetPosition) = (bone, turner, aOffset);
        follower.IsAutoDisable = follower.Enabled = true;
    }

    /// <param name="aIsLocal">place and rotation are told from the parent</param>
    /// <returns>none for a name that no template has</returns>
    public SceneObject? CreateEffect(
        string aName, Vector3 aPos, Quaternion aRot, Vector3 aScale, float aParticleScale, Transform? aParent, bool aIsLocal)
    {
        if (!effectTemplateDictionary.TryGetValue(aName, out SceneObject? template)) return null;
        SceneObject effect = Copy(template);
        (effect.Transform.Position, effect.Transform.Rotation) = (aPos, aRot);
        // When the values are not local, the world pose set above is kept under the new parent;
        // when they are, the same numbers count from the parent. The scale is set afterwards so
        // that parenting cannot alter it.
        if (aParent != null) effect.Transform.SetParent(aParent, !aIsLocal);
        effect.Transform.LocalScale = aScale;
        if (Maths.Approximately(aParticleScale, 1)) return effect;
        foreach (ParticleSystem particles in effect.GetComponentsInChildren<ParticleSystem>())
            particles.StartSize = Scaled(particles.StartSize, aParticleScale);
        return effect;
    }

    public void DestroyAllEffects()
    {
        DeleteEffect("");
        m_createdEffects.Clear();
    }

    /// <summary>All whose names contain the text.</summary>
    public void DeleteEffect(string name)
    {
        for (int i = m_createdEffects.Count - 1; i >= 0; i--)
            if (m_createdEffects[i] != null && m_createdEffects[i].Name.Contains(name, StringComparison.Ordinal))
                Destroy(m_createdEffects[i]);
    }

    /// <summary>
    /// Constants are multiplied themselves, curves only through their multiplier, which keeps their
    /// shape. With factor 2 a size between 0.5 and 1 becomes 1 to 2, and a curve with multiplier 3
    /// gets 6.
    /// </summary>
    private static MinMaxCurve Scaled(MinMaxCurve size, float factor) => size.Mode switch
    {
        RangeMode.Constant => size.Constant * factor,
        RangeMode.TwoConstants => new MinMaxCurve(size.ConstantMin * factor, size.ConstantMax * factor),
        RangeMode.Curve => new MinMaxCurve(size.CurveMax!) { Multiplier = size.Multiplier * factor },
        _ => new MinMaxCurve(size.CurveMin!, size.CurveMax!) { Multiplier = size.Multiplier * factor },
    };
}
