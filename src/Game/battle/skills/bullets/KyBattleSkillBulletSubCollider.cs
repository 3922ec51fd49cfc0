/*
 * Passes whatever touches it on to the bullet given to Setup, whose list holds each object once,
 * so one that is inside several parts is not struck twice. Setup also sizes the box for the skills
 * that have a case there.
 */
namespace Vandrix;

/// <summary>A further volume of a bullet, on an object below it.</summary>
public sealed class KyBattleSkillBulletSubCollider : Component
{
    private const float SlabHeight = 0.5f;

    public Collider? subCollider;

    private KyBattleSkillBullet? mainBullet;

    public void Setup(KyBattleSkillBullet? main, KyBattleHeroControl aOwner, KySkillParamGrowth aSkillParam)
    {
        mainBullet = main;
        if (main == null || aSkillParam.SkillParamLink is not { } record) return;
        var box = subCollider as BoxCollider;
        switch ((MASTER_CARD_ID)record.id)
        {
            case MASTER_CARD_ID.SP_SKILL67 when box != null:
                ShapeLane(box, record, aSkillParam.Skill01Param03);
                break;
            case MASTER_CARD_ID.SP_SKILL70 when box != null:
                ShapeLane(box, record, aSkillParam.Skill01Param02);
                Transform.LocalPosition = Vector3.UnitY * aSkillParam.Skill01Param01;
                break;
            case MASTER_CARD_ID.HR_ACTION58:
                // The slab's middle lies 0.25 below the hero's position, so its top is level with
                // it.
                Transform.Position = main.Transform.Position with { Y = aOwner.Transform.Position.Y - SlabHeight / 2 };
                float width = 2 * aSkillParam.Skill02Param01;
                // The bullet's scale acts on this box too: under a scale of 2 the height is set to
                // 0.25 and comes out as 0.5.
                if (box != null) box.Size = new Vector3(width, SlabHeight / main.Transform.LocalScale.Y, width);
                break;
        }
    }

    protected override void TriggerStayStep(Collider other)
    {
        if (mainBullet != null) mainBullet.EnterFromSubCollider(other);
    }

    private static void ShapeLane(BoxCollider box, KyMasterDataCardSkillRecord record, float height)
    {
        box.Size = new Vector3(record.area_param2, height, record.area_length_max);
        // Starts at the object and runs ahead: a length of 20 covers Z 0 to 20.
        box.Center = Vector3.UnitZ * (record.area_length_max / 2);
    }
}
