using System.Numerics;

namespace Game.Tests;

public sealed class CameraTests
{
    private static readonly Vector3 s_quay = new(0, 0, -24);

    private StageDuel _duel = null!;

    private BattleStage Battle => _duel.Battle;
    private static KyCameraManager Cameras => KyBattleController.Instance.m_CameraManager!;
    private Vector3 Chest => _duel.Own.Transform.Position + Vector3.UnitY;

    /// <summary>From the hero's feet.</summary>
    private Vector3 Eye => Cameras.CameraPosition - _duel.Own.Transform.Position;

    [SetUp]
    public void SetUp()
    {
        _duel = new StageDuel();
        _duel.Put(_duel.Own, s_quay);
        Battle.Wait(2);
    }

    [TearDown]
    public void TearDown() => _duel.Dispose();

    [Test]
    public void It_trails_the_hero_as_its_record_says_and_circles_him_on_a_drag_or_a_flick()
    {
        Vector3 offset = Cameras.PlayerCameraParam!.Offset;
        Assert.That(Vector3.Distance(Eye, offset), Is.LessThan(0.15));

        Cameras.PlayerCamera.Drag(90 / Cameras.PlayerCamera.m_RollAccel);
        Battle.Wait(2);
        Assert.That(MathF.Abs(Eye.X), Is.EqualTo(-offset.Z).Within(0.2));
        float side = Eye.X;
        Cameras.OnInputFlipDown();
        Battle.Wait(1);
        Assert.That(Eye.X, Is.EqualTo(-side).Within(0.3));
        AssertHeroIsSeen();
    }

    [Test]
    public void Higher_ground_behind_the_hero_does_not_hide_him()
    {
        _duel.Put(_duel.Own, new Vector3(0, 0, -35));
        Battle.Wait(1.5f);
        AssertHeroIsSeen();

        _duel.Put(_duel.Own, s_quay);
        Battle.Wait(4);
        Assert.That(Eye.Y, Is.EqualTo(Cameras.PlayerCameraParam!.Offset.Y).Within(0.15));
    }

    [Test]
    public void The_overview_shows_every_land_and_gives_the_hero_back()
    {
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Wait(2);
        Assert.That(Battle.Lands.Where(land => !IsInPicture(land.Transform.Position)), Is.Empty);

        KyBattleController.OnReleaseOverheadCameraButton();
        Battle.Wait(3);
        Assert.That(KyBattleController.IsPlayerCameraOwner(_duel.Own), Is.True);
        Assert.That(Eye.Length(), Is.EqualTo(Cameras.PlayerCameraParam!.Offset.Length()).Within(0.3));
    }

    [Test]
    public void Up_on_the_overview_is_ahead_and_one_who_has_fallen_sees_letters_and_plates_there()
    {
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Wait(1);
        Vector3 before = Cameras.WorldToScreenPos(Chest);
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.W));
        Battle.Wait(1);
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.W));
        Vector3 after = Cameras.WorldToScreenPos(Chest);
        Assert.That((after.Y - before.Y > 10, MathF.Abs(after.X - before.X) < 5), Is.EqualTo((true, true)), $"from {before} to {after}");
        KyBattleController.OnReleaseOverheadCameraButton();

        Battle.KnockOut(_duel.Own, _duel.Enemy);
        Battle.Wait(1);
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Wait(1);
        KyBattleGuiPlayerName[] plates = KyBattleGuiPlayerNameManager.Instance.GetComponentsInChildren<KyBattleGuiPlayerName>();
        Assert.That(plates.Select(static plate => plate.GetComponent<CanvasGroup>()!.Alpha), Is.All.EqualTo(1));
        Assert.That(KyBattleGuiStageLandNameManager.Instance.GetComponentsInChildren<KyBattleGuiStageLandName>(),
            Has.Length.EqualTo(Battle.Lands.Count));
    }

    [Test]
    public void Plates_that_a_view_has_shown_go_with_it()
    {
        Battle.KnockOut(_duel.Own, _duel.Enemy);
        Battle.Wait(1);
        Assert.That(LandPlates(), Is.Zero, "the view of one who has fallen");
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Step(2);
        Assert.That(LandPlates(), Is.EqualTo(Battle.Lands.Count), "from above");
        KyBattleController.OnReleaseOverheadCameraButton();
        Battle.Step(2);
        Assert.That(LandPlates(), Is.Zero, "back");
        KyBattleController.SetFreeCamera();
        Battle.Step(2);
        Assert.That(LandPlates(), Is.EqualTo(Battle.Lands.Count), "in flight");

        static int LandPlates() => KyBattleGuiStageLandNameManager.Instance.GetComponentsInChildren<KyBattleGuiStageLandName>().Length;
    }

    [Test]
    public void Whoever_is_followed_is_kept_in_sight()
    {
        Assert.That(Vector3.Distance(Cameras.m_Camera.Sight.Place, Chest), Is.LessThan(0.5));
        StageDuel.Stage.EnableLiveArea();
        Battle.Step(1);
        Cameras.SetLiveCamera(_duel.Enemy.Hero, BattleStage.Find<KyStageLiveCameraSetting>()!, default, aIsEnableInter: false);
        Battle.Step(2);
        Assert.That(Vector3.Distance(Cameras.m_Camera.Sight.Place, _duel.Enemy.Transform.Position), Is.LessThan(1.5));
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Step(2);
        Assert.That(Cameras.m_Camera.Sight.Radius, Is.Zero);
    }

    /// <summary>Upright, as the window usually is.</summary>
    [TestCase("Blue_00", 3)]
    [TestCase("Red_00", 3)]
    [TestCase("Blue_03", 5)]
    [TestCase("Red_03", 5)]
    public void A_team_makes_its_entrance_whole(string clip, int size)
    {
        // On arenas they stand three metres apart, on stages of pieces closer together and in two rows.
        Vector3[] places = size == 3
            ? [default, new(-3, 0, 0), new(3, 0, 0)]
            : [default, new(-1.5f, 0, -0.4f), new(1.5f, 0, -0.4f), new(-0.8f, 0, -1.7f), new(0.8f, 0, -1.7f)];
        AnimationClip? film = null;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>($"Camera/ch_cam_anim_gamestart_{clip}", true).Subscribe(asset => film = asset);
        Battle.Until(() => film != null, "the clip is loaded");
        KyBattleController.SetPlayerTeamCamera(_duel.Own, film, null);
        Battle.Step(54);
        for (int frame = 54; frame < 100; frame++)
        {
            Battle.Step();
            foreach (Vector3 place in places)
            {
                Vector3 feet = _duel.Own.Transform.TransformPoint(place);
                Vector3 left = Cameras.WorldToScreenPos(feet - Cameras.m_Camera.Transform.Right * 0.45f),
                    right = Cameras.WorldToScreenPos(feet + Cameras.m_Camera.Transform.Right * 0.45f);
                Assert.That((left.X > 0, right.X < Application.Screen.Width), Is.EqualTo((true, true)), $"{place} in frame {frame}");
            }
        }
    }

    [Test]
    public void A_camera_that_a_clip_leads_looks_the_right_way_from_its_first_picture_on()
    {
        Opener opener = new SceneObject("Opener").AddComponent<Opener>();
        Battle.Step(2);
        Assert.That(opener.Sights, Has.Count.GreaterThan(0).And.All.LessThan(20));
    }

    [Test]
    public void A_special_is_filmed_from_the_front_and_the_camera_returns_behind_the_hero()
    {
        _duel.Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(_duel.Own.SpecialAttackLocal(), Is.True);
        Battle.Until(() => Cameras.PlayerCamera.IsMayaCameraAnimation(), "the clip has the camera", 1);
        Battle.Step(8);
        Assert.That(Eye.Z, Is.InRange(2, 5));
        AssertHeroIsSeen();
        Camera cutIn = Cameras.CutinCamera.m_Camera;
        Assert.That(Vector3.Distance(cutIn.Transform.Position, Chest), Is.LessThan(5));
        Assert.That(cutIn.FieldOfView, Is.LessThan(20));

        for (int frame = 0; frame < 180; frame++)
        {
            Battle.Step();
            AssertHeroIsSeen();
        }
        Assert.That(Eye.Z, Is.LessThan(-6));
        Assert.That(Cameras.m_Camera.FieldOfView, Is.EqualTo(Cameras.PlayerCameraParam!.fov).Within(0.5));
    }

    [Test]
    public void Who_stands_before_anothers_special_is_left_out_of_its_strip_and_is_back_for_his_own()
    {
        _duel.Put(_duel.Enemy, s_quay + new Vector3(0, 0, 2.2f), yaw: 180);
        _duel.Put(_duel.Own, s_quay);
        Battle.Wait(1);
        _duel.Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
        Assert.That(_duel.Own.SpecialAttackLocal(), Is.True);
        Camera strip = Cameras.CutinCamera.m_Camera;
        Battle.Until(() => strip.LeftOut is { Count: > 0 }, "the enemy is left out", 2);
        Battle.Until(() => !Cameras.CutinCamera.Enabled, "the strip is over", 10);
        Assert.That(strip.LeftOut, Is.Empty);
    }

    [Test]
    public void The_winners_clip_outlasts_their_poses_and_ends_with_them_above_the_score_board()
    {
        Battle.Capture(EGroupId.Blue, Battle.Lands);
        Battle.Until(() => KyBattleController.IsGameResultCutting, "the result is shown", 20);
        Battle.Wait(2);
        Assert.That(Cameras.PlayerCamera.IsMayaCameraAnimation(), Is.True);
        AssertHeroIsSeen();

        Battle.Wait(5);
        Assert.That(Cameras.WorldToScreenPos(Chest).Y / Application.Screen.Height, Is.InRange(0.74, 0.92));
    }

    [Test]
    public void Who_lets_the_view_from_above_go_after_the_last_moment_sees_his_hero_again()
    {
        KyBattleController.OnPressOverheadCameraButton();
        Battle.Wait(1);
        Battle.Capture(EGroupId.Blue, Battle.Lands);
        Battle.Until(() => KyBattleController.IsGameEnded, "the match is over", 10);
        KyBattleController.OnReleaseOverheadCameraButton();
        Battle.Wait(1);
        Assert.That(KyBattleController.GetCameraMode(), Is.EqualTo(EBattleCameraMode.Player));
    }

    [Test]
    public void The_view_from_above_ends_when_its_button_goes()
    {
        KyBattleVandrix ring = BattleStage.Find<KyBattleVandrix>()!;
        ring.OnPressZoom();
        Battle.Until(() => KyBattleController.GetCameraMode() == EBattleCameraMode.Overhead, "the view from above", 2);
        ring.SceneObject.SetActive(false);
        Battle.Step();
        Assert.That(KyBattleController.GetCameraMode(), Is.EqualTo(EBattleCameraMode.Player));
    }

    [Test]
    public void Who_falls_while_he_looks_from_above_finds_the_picture_of_the_fallen_below()
    {
        KyBattleController.OnPressOverheadCameraButton();
        Battle.KnockOut(_duel.Own, by: _duel.Enemy);
        Battle.Wait(0.5f);
        KyBattleController.OnReleaseOverheadCameraButton();
        Battle.Wait(1);
        ColorTable? colors = KyBattleColorFilterManager.Instance.m_colorTable;
        Assert.That((_duel.Own.IsDead, colors != null && colors.Enabled), Is.EqualTo((true, true)));
        Battle.Until(() => !_duel.Own.IsDead, "he is back", 30);
        Battle.Wait(2);
        Assert.That(colors!.Enabled, Is.False);
    }

    [Test]
    public void What_the_player_turns_while_a_skill_leads_the_camera_does_not_come_afterwards()
    {
        Vector3 before = Eye;
        KyBattleController.SetForceLookPlayerCamera(Chest + new Vector3(0, 5, 5), Chest, 1, 5, endCameraWarp: true, null);
        Cameras.PlayerCamera.Drag(300);
        Cameras.OnInputFlipDown();
        Battle.Wait(2);
        Assert.That(Vector3.Distance(Eye, before), Is.LessThan(0.3f));
    }

    [Test]
    public void A_shake_waits_moves_the_picture_and_leaves_nothing_behind()
    {
        float Unrest(float seconds) => Enumerable.Range(0, (int)(seconds * 30)).Max(_ =>
        {
            Vector3 before = Eye;
            Battle.Step();
            return Vector3.Distance(before, Eye);
        });
        KyCameraShake shake = Cameras.PlayCameraShake(0.5f, 0.5f, 0.3f, 1, aIsAutoDeath: true);
        Assert.That(Unrest(0.4f), Is.LessThan(0.01));
        Assert.That(Unrest(0.5f), Is.GreaterThan(0.05));

        Battle.Wait(3);
        Assert.That(Unrest(0.5f), Is.LessThan(0.01));
        Assert.That(shake == null, Is.True);
    }

    [Test]
    public void After_a_fall_it_finds_the_hero_at_home()
    {
        Battle.KnockOut(_duel.Own, _duel.Enemy);
        Battle.Wait(1);
        Assert.That(Cameras.IsPlayDead, Is.True);

        Battle.Until(() => !_duel.Own.IsDead, "the hero is back", 30);
        Battle.Wait(3);
        Assert.That(Cameras.IsPlayDead, Is.False);
        Assert.That(Eye.Length(), Is.LessThan(9));
        AssertHeroIsSeen();
    }

    private static bool IsInPicture(Vector3 place) => Cameras.WorldToScreenPos(place) is { X: > 0, Y: > 0, Z: > 0 } point
        && point.X < Application.Screen.Width && point.Y < Application.Screen.Height;

    [Test]
    public void The_live_camera_draws_outlines_by_distance_and_gives_them_back()
    {
        int outline = Shader.PropertyId("_Outline");
        Material skin = _duel.Own.GetComponentsInChildren<SkinnedMeshRenderer>()
            .SelectMany(static body => body.Materials)
            .First(material => material!.HasProperty(outline))!;
        float own = skin.GetFloat(outline);
        StageDuel.Stage.EnableLiveArea();
        Battle.Step(1);
        KyStageLiveCameraSetting spot = BattleStage.Find<KyStageLiveCameraSetting>()!;
        Cameras.SetLiveCamera(_duel.Own.Hero, spot, default, aIsEnableInter: false);
        Battle.Wait(1);
        float squared = Vector3.DistanceSquared(spot.trans.Position, _duel.Own.Transform.Position);
        Assert.That(skin.GetFloat(outline), Is.EqualTo(MathF.Min(squared / (squared > 600 ? 200 : 100), 6)).Within(0.1));

        Cameras.SetPlayerCamera();
        Battle.Step(2);
        Assert.That(skin.GetFloat(outline), Is.EqualTo(own));
    }

    private void AssertHeroIsSeen()
    {
        Vector3 sight = Cameras.CameraPosition - Chest;
        Assert.That(IsInPicture(Chest), Is.True, "in the picture");
        Assert.That(Physics.RayCast(Chest, sight.Normalized(), out _, sight.Length(), LayerFlag.Default, TriggerHits.Ignore), Is.False,
            "hidden");
    }

    /// <summary>
    /// Opens the film of the sign-up in the middle of a frame, and notes how far its camera looks past the isles when it draws.
    /// </summary>
    private sealed class Opener : Component, IDrawn
    {
        private Camera? _camera;

        public List<float> Sights { get; } = [];

        void IDrawn.AddTo(RenderList list)
        {
            if (_camera == null) return;
            Transform eye = _camera.Transform;
            Sights.Add(Maths.Angle(eye.Forward, -eye.Position));
        }

        protected internal override void FrameStep()
        {
            if (_camera == null) _camera = Copy(Resources.Load<SceneObject>("films/Intro")!).GetComponent<Film>()!.m_camera;
        }
    }
}
