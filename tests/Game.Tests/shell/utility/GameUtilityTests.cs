namespace Game.Tests;

/// <summary>Small rules that everything goes by.</summary>
public sealed class GameUtilityTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new Stage();

    [TearDown]
    public void End() => _stage.Dispose();

    [TestCase(0, 10, 5, 0.1f, 5)]
    [TestCase(0, 0.001f, 5, 0.1f, 0.001f)]
    [TestCase(0, 10, 0, 0.1f, 10)]
    [TestCase(0, 10, 20, 0.1f, 10)]
    [TestCase(0, 10, 0.5f, 3, 5)]
    [TestCase(3, 10, 5, 0, 3)]
    public void Value_eases_towards_its_target(float now, float target, float part, float time, float expected) =>
        Assert.That(KyGameUtility.CalcInterpolation(now, target, part, time), Is.EqualTo(expected));

    [TestCase(1, 0.5f, 2, 2)]
    [TestCase(1, 0.5f, 0, 5)]
    [TestCase(3, 0.5f, 0, 10)]
    [TestCase(3, 0, 0, 0)]
    public void Point_eases_towards_its_target(float part, float time, float maxSpeed, float expected) =>
        Assert.That(KyGameUtility.CalcInterpolation(Vector3.Zero, new Vector3(0, 0, 10), part, time, maxSpeed).Z,
            Is.EqualTo(expected).Within(1e-5f));

    [Test]
    public void Elements_beat_each_other_in_a_circle([Values(10, 20, 30)] int attribute)
    {
        var own = (EAttributeType)attribute;
        EAttributeType weaker = KyGameUtility.GetAdvantageAttributeType(own), stronger = KyGameUtility.GetDisadvantageAttributeType(own);
        Assert.That(KyGameUtility.GetAdvantageAttributeType(weaker), Is.EqualTo(stronger));
        Assert.That((KyGameUtility.IsWinAttributeType(own, weaker, null), KyGameUtility.IsWinAttributeType(own, stronger, null), KyGameUtility.IsWinAttributeType(own, own, null)), Is.EqualTo((true, false, false)));
        Assert.That(KyGameUtility.IsWinAttributeType(EAttributeType.None, EAttributeType.None, null), Is.False);
        Assert.That(KyGameUtility.ConvertAtkAttrToCardAttr(KyGameUtility.ConvertCardAttrToAtkAttr(own)), Is.EqualTo(own));
    }

    [Test]
    public void End_of_a_list_is_that_of_its_longest_tween()
    {
        Tweener Tween(float delay, float duration)
        {
            AlphaTween tween = new SceneObject("Tween").AddComponent<AlphaTween>();
            (tween.Delay, tween.Duration, tween.Enabled) = (delay, duration, false);
            return tween;
        }

        Tweener?[] list = [Tween(1, 0.5f), null, Tween(1, 1), Tween(0, 2)];
        bool isOver = false;
        Assert.That(KyGameUtility.RegistTweenListEndCallback(list, () => isOver = true));
        list[0]!.Finished.Raise();
        list[3]!.Finished.Raise();
        Assert.That(isOver, Is.False);
        list[2]!.Finished.Raise();
        Assert.That(isOver);
        Assert.That((KyGameUtility.RegistTweenListEndCallback([], () => { }), KyGameUtility.RegistTweenListEndCallback(list, null)),
            Is.EqualTo((false, false)));
    }

    [Test]
    public void Layers_are_those_of_the_engine()
    {
        foreach (System.Reflection.FieldInfo layer in typeof(LayerId).GetFields())
        {
            int number = (int)layer.GetRawConstantValue()!;
            Assert.That(LayerMask.NameToLayer(layer.Name), Is.EqualTo(number), layer.Name);
            Assert.That(typeof(LayerFlag).GetField(layer.Name)!.GetRawConstantValue(), Is.EqualTo(1 << number), layer.Name);
        }
    }

    [TestCase("fs00", 0, "_01")]
    [TestCase("fs00", 1, "")]
    [TestCase("sl00", 26, "")]
    [TestCase("an00", 0, "")]
    public void Some_heroes_look_different_outside_battles(string hero, int custom, string expected) =>
        Assert.That(KyGameDefine.AddedHeroShortName(hero, custom, 1), Is.EqualTo(expected));

    [Test]
    public void Teams_have_their_colours_at_full_and_half_strength()
    {
        Assert.That(KyColorDefine.GetTeamSideColorHalfFont(ETeamSide.Enemy), Is.EqualTo(Color.Black));
        _ = new SceneObject("Colors", typeof(KyColorDefine));
        Color half = KyColorDefine.GetTeamSideColorHalfFont(ETeamSide.Enemy);
        Assert.That((half.R * 255, half.G * 255, half.B * 255, half.A), Is.EqualTo((103f, 27f, 113f, 1f)).Using<(float, float, float, float)>(static (a, b) =>
            MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) + MathF.Abs(a.Item3 - b.Item3) < 0.01f && a.Item4 == b.Item4));
        Assert.That(KyColorDefine.GetTeamSideColorFriendOrEnemyInverse(2, 1),
            Is.EqualTo(KyColorDefine.GetTeamSideColorIcon(EGroupId.Blue)));
        Assert.That(KyColorDefine.GetChatMessageColor(EChatColor.Mix_Pink_Orange, 0.49f),
            Is.EqualTo(KyColorDefine.GetChatMessageColor(EChatColor.Pink, 0)));
        Assert.That(KyColorDefine.GetChatMessageColor(EChatColor.Mix_Pink_Orange, 0.5f),
            Is.EqualTo(KyColorDefine.GetChatMessageColor(EChatColor.Orange, 0)));
        Assert.That(KyColorDefine.GetTimeRewardIconColor(structure.TimeReward.Type.SR),
            Is.EqualTo(KyColorDefine.GetTimeRewardIconColor(3)));
    }
}
