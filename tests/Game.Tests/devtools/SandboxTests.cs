using static Vandrix.KyBattleHeroExpression;

namespace Game.Tests;

/// <summary>What the scenes for trying things are made of.</summary>
public sealed class SandboxTests
{
    private Stage _stage = null!;

    [SetUp] public void SetUp() => _stage = new Stage(540, 960);
    [TearDown] public void TearDown() => _stage.Dispose();

    [Test]
    public void Stage_viewer_shows_one_stage_at_a_time()
    {
        new SceneObject("Viewer").AddComponent<SandboxLoadStage>().DefaultStage = "stage_match_test01";
        _stage.Until(static () => Scenes.All.Any(static scene => scene.Name == "stage_match_test01"), "the first stage is there");
        Tap("Stage List");
        Tap("stage_match_test03");
        _stage.Until(static () => Scenes.All.Any(static scene => scene.Name == "stage_match_test03"), "the next one is there");
        Assert.That(Scenes.All.Count(static scene => scene.Name.StartsWith("stage", StringComparison.Ordinal)), Is.EqualTo(1));
    }

    [Test]
    public void Camera_goes_round_its_target_and_comes_closer_by_the_wheel()
    {
        Transform target = new SceneObject("Target").Transform;
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var orbit = new SceneObject("Orbit").AddComponent<KyDebugCameraController>();
        (orbit.m_camera, orbit.m_look_target, orbit.m_rotate_by_time) = (camera, target, true);
        _stage.Step(30);
        Assert.That(camera.Transform.Position.Length(), Is.EqualTo(10).Within(0.001f));
        Assert.That(Math.Abs(camera.Transform.Position.X), Is.GreaterThan(1));
        Input.Feed(new InputEvent(InputKind.Wheel, 0, 0, -1));
        _stage.Step(2);
        Assert.That(camera.Transform.Position.Length(), Is.EqualTo(6).Within(0.001f));
    }

    [Test]
    public void Ground_follower_stands_on_the_highest_ground_that_counts()
    {
        Block("Floor", 1);
        Block("Table", 2);
        Block("Sky", 3);
        var follower = new SceneObject("Follower").AddComponent<TestEagleTargetPositionAdjustment>();
        follower.m_HeightOffset = 0.25f;
        _stage.Step(2);
        Assert.That(follower.Transform.Position.Y, Is.EqualTo(2.75f).Within(0.01f));

        static void Block(string name, float height) =>
            new SceneObject(name, typeof(BoxCollider)).Transform.Position = new Vector3(0, height, 0);
    }

    [TestCase(ConstraintCompareType.Min, 10, -5)]
    [TestCase(ConstraintCompareType.Max, 20, 0)]
    public void Bone_turns_by_two_others_within_its_limits(ConstraintCompareType compare, float x, float y)
    {
        Transform first = Bone(new Vector3(10, 0, 0)), second = Bone(new Vector3(20, -5, 0)), turned = Bone(default);
        var test = new SceneObject("Face").AddComponent<Test_KyBattleHeroExpression>();
        test.constraintSettingsList.Add(new ConstraintSettings
        {
            SrcObjectCount = SrcCount.Two,
            CompareType = compare,
            SrcObject1 = first,
            SrcObject2 = second,
            DstObject = turned,
            ConstraintSrcX = ConstraintAxis.DstX,
            ConstraintSrcY = ConstraintAxis.DstZ,
            DstRotationMaxLimit = new Vector3(15, 180, 180),
        });
        _stage.Step(2);
        Quaternion wanted = Maths.Euler(new Vector3(Math.Min(x, 15), 0, y));
        Assert.That(Math.Abs(Quaternion.Dot(turned.LocalRotation, wanted)), Is.EqualTo(1).Within(0.0001f));

        static Transform Bone(Vector3 angles)
        {
            Transform bone = new SceneObject("Bone").Transform;
            bone.LocalRotation = Maths.Euler(angles);
            return bone;
        }
    }

    [Test]
    public void Other_angles_of_a_rotation_lead_to_the_same_one()
    {
        Assert.That(Test_KyBattleHeroExpression.GetSameRotationEulerAngles(new Vector3(10, 20, 30)),
            Is.EqualTo(new Vector3(170, 200, 210)));
        Assert.That(new[] { -370f, 0, 370 }.Select(Test_KyBattleHeroExpression.Normalize), Is.EqualTo(new[] { -10f, 0, 10 }));
    }

    private void Tap(string text)
    {
        List<TextLabel> labels = [];
        _stage.Step(2);
        SceneObject.FindAll(labels);
        RectTransform label = labels.Find(label => label.Text == text)!.RectTransform;
        _stage.Tap(new Vector2(label.Position.X, label.Position.Y));
        _stage.Step(2);
    }
}
