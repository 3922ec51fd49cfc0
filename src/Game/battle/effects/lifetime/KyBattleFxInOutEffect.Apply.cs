/*
 * Works out how a moment of an in or out part looks and spawns the effects that fall due with it.
 * Apply is the entry: it turns currentTime into a progress from 0 to 1, writes the enabled scale,
 * position, rotation and alpha, then hands over to FireEvents. From there each due event goes
 * through Spawn, Create and Place. The part's own event index remembers what has been spawned, so
 * repeated calls for one playing do not spawn an event twice.
 */
namespace Vandrix;

// What a moment of a part looks like, and the effects that it brings.
public sealed partial class KyBattleFxInOutEffect
{
    private void Apply(FxEffect? part)
    {
        // There is no transform before CreationStep and no part when the out index is out of
        // range; both cases leave the object as it is.
        if (transformCache == null || part is null) return;
        // A duration of 0 counts as finished, so its end state shows at once. With a duration of 2
        // and a time of 0.5 the progress is 0.25.
        float progress = part.Duration > 0 ? MathF.Min(1, currentTime / part.Duration) : 1;
        if (part.Scale.IsEnabled)
        {
            Vector3 scale = InitialScale * part.Scale.At(progress);
            // One axis at 0 collapses all three, so (0, 1, 1) becomes (0, 0, 0).
            transformCache.LocalScale = scale.X == 0 || scale.Y == 0 || scale.Z == 0 ? Vector3.Zero : scale;
        }
        if (part.Position.IsEnabled) transformCache.LocalPosition = part.Position.At(progress);
        if (part.Rotation.IsEnabled) transformCache.LocalEulerAngles = part.Rotation.At(progress);
        if (part.Alpha.IsEnabled)
        {
            if (part.Alpha.UseCustomAlpha) SetCustomAlpha(part.Alpha.At(progress));
            else SetMaterialAlpha(part.Alpha.At(progress));
        }
        if (!m_isSwitchingOn) FireEvents(part);
    }

    private void SetMaterialAlpha(float alpha)
    {
        // The list is filled in StartStep, so a call before that changes no material.
        foreach (Material?[] materials in materialArrayList)
            foreach (Material? material in materials)
                if (material != null) material.SetColor(ColorPropID, material.GetColor(ColorPropID) with { A = alpha });
    }

    private void SetCustomAlpha(float alpha)
    {
        foreach (ParticleSystem particle in particleSystems)
        {
            // Systems without a first custom colour, or with a gradient in it, keep their alpha.
            if (particle.CustomColor1 is not { Gradient: null } color) continue;
            color.ColorMin = color.ColorMin with { A = alpha };
            color.ColorMax = color.ColorMax with { A = alpha };
        }
    }

    private void FireEvents(FxEffect part)
    {
        FxCreateEvent[] events = part.OtherEffectEvents;
        // Catches up on a long frame: with events at 0, 0.2 and 0.5 and a time of 0.3, the first
        // two spawn in one call and the index rests at 2. It relies on ascending times, as a later
        // event ahead in the array holds back those behind it.
        while (part.OtherEffectEventIndex < events.Length && currentTime >= events[part.OtherEffectEventIndex].Time)
            Spawn(events[part.OtherEffectEventIndex++]);
    }

    private void Spawn(FxCreateEvent createEvent)
    {
        SceneObject? effect = Create(createEvent);
        if (effect == null) return;
        if (createEvent.m_ParentType == FxCreateEvent.ParentType.ThisParentAndAttachPosition)
        {
            var attach = GetComponent<KyAttachPosition>();
            if (attach != null) effect.GetOrAddComponent<KyAttachPosition>().Copy(attach);
        }
        if (groupId is EGroupId.Blue or EGroupId.Red) effect.SendTeamColor(groupId, ownerUserId);
    }

    private SceneObject? Create(FxCreateEvent createEvent)
    {
        // With an initial scale of 2, a relative offset of 1 becomes 2 and the event's scale
        // doubles as well.
        Vector3 factor = createEvent.IsRelativeInitialParent ? InitialScale : Vector3.One;
        Vector3 scale = createEvent.Scale * factor;
        (Vector3 position, Quaternion rotation, Transform? parent) =
            Place(createEvent.m_ParentType, createEvent.Offset * factor, Maths.Euler(createEvent.Rotation));
        if (KyBattleFactory.IsValid)
            return KyBattleFactory.CreateEffect(createEvent.Name, position, rotation, scale, 1, parent, true, false);

        SceneObject? template = UseTemplateHolder && m_templateHolder != null ? m_templateHolder.GetTemplate(createEvent.Name) : null;
        if (template == null) return null;
        SceneObject effect = Copy(template, position, rotation);
        effect.Transform.LocalScale = scale;
        // The parent is set without keeping the world placement, so that Place's position and
        // rotation count as local to it.
        effect.Transform.SetParent(parent, keepWorldPlacement: false);
        return effect;
    }

    /// <summary>
    /// For the kinds with a parent the result is local to that parent, making the new effect a
    /// sibling of this one; World gives world values and no parent.
    /// </summary>
    private (Vector3 Position, Quaternion Rotation, Transform? Parent) Place(FxCreateEvent.ParentType type, Vector3 offset, Quaternion turn)
    {
        Transform own = Transform;
        return type switch
        {
            FxCreateEvent.ParentType.ThisParent or FxCreateEvent.ParentType.ThisParentAndAttachPosition => (offset, turn, own.Parent),
            FxCreateEvent.ParentType.ThisParentSameOffset =>
                (own.LocalPosition + own.TransformDirection(offset), own.LocalRotation * turn, own.Parent),
            _ => (own.Position + own.TransformDirection(offset), own.Rotation * turn, null),
        };
    }
}
