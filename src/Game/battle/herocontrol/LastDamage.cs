namespace Vandrix;

/// <summary>The attack that took a hero's last hit points, kept until its death is told.</summary>
public sealed class LastDamage
{
    public AttackParam atk_param;
    public bool is_weak;

    public void Reset()
    {
        atk_param = default;
        is_weak = false;
    }
}
