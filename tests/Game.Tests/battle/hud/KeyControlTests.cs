namespace Game.Tests;

public sealed class KeyControlTests : HudFixture
{
    private static float CameraYaw => KyBattleController.GetBattleCameraTransform()!.EulerAngles.Y;

    [SetUp]
    public void Open() => Begin();

    [TestCase(Key.D2, Key.None, 1, 0)]
    [TestCase(Key.PadLeftShoulder, Key.None, 1, 0)]
    [TestCase(Key.D2, Key.Escape, 0, 0)]
    [TestCase(Key.PadLeftShoulder, Key.PadEast, 0, 0)]
    [TestCase(Key.D2, Key.LeftShift, 0, 1)]
    [TestCase(Key.D2, Key.M, 0, 0)]
    public void ACardsKeyAimsAndItsReleaseFiresUnlessAnotherKeyComesBetween(Key card, Key between, int uses, int equippedSlot)
    {
        Down(card);
        Battle.Step(5);
        Assert.That((IsAiming, Uses(1)), Is.EqualTo((true, 0)));
        Battle.Stage.Hold(between, 2);
        Battle.Step();
        Up(card);
        Battle.Wait(1);
        Assert.That((IsAiming, Uses(1), Owner.GetCurrentEquipCardSlotNo()), Is.EqualTo((false, uses, equippedSlot)));
    }

    [Test]
    public void AKeyThatIsDownForLessThanAFrameUsesItsCard()
    {
        Down(Key.D1);
        Up(Key.D1);
        Battle.Wait(1);
        Assert.That(Uses(0), Is.EqualTo(1));
    }

    [TestCase(Key.E, 30, 150)]
    [TestCase(Key.Q, -150, -30)]
    public void KeysTurnTheCamera(Key key, float least, float most)
    {
        float before = CameraYaw;
        Battle.Stage.Hold(key, 15);
        Battle.Wait(1);
        Assert.That(Maths.DeltaAngle(before, CameraYaw), Is.InRange(least, most));
    }

    [Test]
    public void AKeyLooksBehind()
    {
        float before = CameraYaw;
        Battle.Stage.Press(Key.C);
        Battle.Wait(1);
        Assert.That(MathF.Abs(Maths.DeltaAngle(before, CameraYaw)), Is.GreaterThan(170));
    }

    [Test]
    public void TheStageIsSeenFromAboveWhileItsKeyIsHeld()
    {
        Down(Key.V);
        Battle.Wait(1);
        Assert.That(KyBattleController.GetCameraMode(), Is.EqualTo(EBattleCameraMode.Overhead));
        Up(Key.V);
        Battle.Step(3);
        Assert.That(KyBattleController.GetCameraMode(), Is.EqualTo(EBattleCameraMode.Player));
    }

    [TestCase(Key.M, Key.Escape)]
    [TestCase(Key.PadStart, Key.PadStart)]
    public void TheMenuTakesTheKeysFromTheHeroWhileItIsOpen(Key opens, Key closes)
    {
        Battle.Stage.Press(opens);
        Battle.Wait(0.5f);
        Down(Key.W);
        Battle.Step(3);
        Assert.That((KyConfigMenueWindow.IsOpen(), Stick.IsDragging), Is.EqualTo((true, false)));
        Battle.Stage.Press(closes);
        Battle.Wait(0.5f);
        Assert.That((KyConfigMenueWindow.IsOpen(), Stick.IsDragging), Is.EqualTo((false, true)));
    }

    [Test]
    public void AKeyChangesBetweenTheEnemiesInReach()
    {
        Transform own = Battle.Own.Transform;
        Battle.Enemies[0].Warp(own.Position + own.Forward * 1.4f - own.Right * 0.6f, own.Rotation, true);
        Battle.Enemies[1].Warp(own.Position + own.Forward * 1.4f + own.Right * 0.6f, own.Rotation, true);
        Battle.Until(Owner.HasTargetObject, "the hero has chosen");
        KyBattleObject? first = Owner.GetTargetBattleObject();
        Battle.Stage.Press(Key.Tab);
        Battle.Step(3);
        Assert.That(Owner.GetTargetBattleObject(), Is.Not.Null.And.Not.SameAs(first));
    }

    [Test]
    public void ButtonsNameTheKeyOfTheDeviceInUseAndNoneForFingers()
    {
        TextLabel cap = Widget("Card4").Find("Key/Cap/Text")!.GetComponent<TextLabel>()!;
        Battle.Stage.Press(Key.J);
        Assert.That((cap.IsActiveAndEnabled, cap.Text), Is.EqualTo((true, "4")));
        Battle.Stage.Press(Key.PadWest);
        Assert.That((cap.IsActiveAndEnabled, cap.Text), Is.EqualTo((true, "RT")));
        Press("CameraInputArea");
        Assert.That(cap.IsActiveAndEnabled, Is.False);
    }
}
