namespace Vandrix;

/// <summary>A charged action that sets something down where the owner's client has the hero.</summary>
public abstract class SetDownAction(float chargeTime) : ChargedHeroAction(chargeTime)
{
    protected override bool HasChargeFx => false;
    protected override bool CountsAtRelease => false;

    /// <param name="to">the way that the hero faces</param>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        CreateObject(position, to, attackRate, attribute);
        CountUse();
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (!heroControl.IsLocalPlayer) return;
        Vector3 position = Position + Vector3.UnitY * (Hero.Height / 2), facing = Hero.Transform.Forward;
        SendSkillForSync(position, facing, attackRate, attribute, 0, 0);
        TellCopies(position, facing, attackRate, attribute);
    }

    protected abstract void CreateObject(Vector3 position, Vector3 facing, float attackRate, int attribute);
}
