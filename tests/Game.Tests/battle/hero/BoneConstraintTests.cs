/*
 * Checks how KyBattleHeroExpression turns a bone after one or two source bones. The settings are
 * put in one component's list, each with its own destination, and the yaws are compared after two
 * battle steps.
 */
using static Vandrix.KyBattleHeroExpression;

namespace Game.Tests;

public sealed class BoneConstraintTests : SkillFixture
{
    [Test]
    public void TurnsABoneAfterOneOrTwoOthers()
    {
        Begin("kz00");
        // The sources are pitched by 20 and 50 degrees. An offset of 10 on the first, inverted,
        // gives -(20 + 10) = -30; a limit of 35 cuts 50 down to 35; a setting without a source
        // leaves its bone at 0.
        Transform first = Turned(20), second = Turned(50);
        (ConstraintSettings Setting, float Yaw)[] cases =
        [
            (new() { SrcObject1 = first, SrcObject2 = second }, 20),
            (new() { SrcObject1 = first, SrcObject2 = second, SrcObjectCount = SrcCount.Two }, 50),
            (new() { SrcObject1 = second, SrcObject2 = first, SrcObjectCount = SrcCount.Two, CompareType = ConstraintCompareType.Min }, 20),
            (new() { SrcObject1 = first, DstRotationOffset = new Vector3(10, 0, 0), InvertRotX = true }, -30),
            (new() { SrcObject1 = second, DstRotationMaxLimit = new Vector3(180, 35, 180) }, 35),
            (new(), 0),
        ];
        var expression = new SceneObject("Model").AddComponent<KyBattleHeroExpression>();
        foreach ((ConstraintSettings setting, _) in cases)
        {
            // The pitch of the source drives the yaw of the destination, which is why the result
            // is read from Y.
            setting.ConstraintSrcX = ConstraintAxis.DstY;
            setting.DstObject = Turned(0);
            expression.constraintSettingsList.Add(setting);
        }

        Battle.Step(2);

        // Euler angles may come back as 330 for -30, and DeltaAngle brings them to the signed
        // form.
        Assert.That(cases.Select(static one => Maths.DeltaAngle(0, one.Setting.DstObject!.LocalEulerAngles.Y)),
            Is.EqualTo(cases.Select(static one => one.Yaw)).Within(0.01f));
    }

    private static Transform Turned(float pitch)
    {
        Transform bone = new SceneObject("Bone").Transform;
        bone.LocalRotation = Maths.Euler(new Vector3(pitch, 0, 0));
        return bone;
    }
}
