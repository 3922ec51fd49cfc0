namespace Vandrix;

/// <summary>Tells the handlers on one object, as <see cref="SceneObject.Execute{T}"/> does, without a closure for each call.</summary>
public static class EffectDispatch
{
    public static void SendTeamColor(this SceneObject effect, EGroupId groupId) =>
        effect.Execute(groupId, static (ITeamColorEffectHandler handler, EGroupId group) => handler.SetTeamColor(group));

    public static void SendTeamColor(this SceneObject effect, EGroupId groupId, int ownerUserId)
    {
        effect.SendTeamColor(groupId);
        effect.Execute(ownerUserId, static (ITeamColorEffectHandler handler, int owner) => handler.OwnerUserId = owner);
    }

    /// <returns>whether anybody heard it</returns>
    public static bool SendPlayIn(this SceneObject effect, bool reset) =>
        effect.Execute(reset, static (IInOutEffectHandler handler, bool anew) => handler.PlayIn(anew));

    /// <summary>The first out part, in game time.</summary>
    /// <returns>whether anybody heard it</returns>
    public static bool SendPlayOut(this SceneObject effect, bool reset) =>
        effect.Execute(reset, static (IInOutEffectHandler handler, bool anew) => handler.PlayOut(anew, 0, false));
}
