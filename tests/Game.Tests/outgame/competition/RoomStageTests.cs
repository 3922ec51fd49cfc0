using common;
using Engine;
using Main;
using Main.CacheData;
using Main.Competition;
using message;
using Vandrix;
using static common.CompetitionState;

namespace Game.Tests;

/// <summary>The scenery of a competition's room: its clock, its counts, its effects and the camera that it borrows.</summary>
public sealed class RoomStageTests : RoomFixture
{
    private static CompeTopCountdown Clock => RoomVisit.Screen.m_countdown;
    private static CompeTopPushManager News => RoomVisit.Screen.GetComponentInChildren<CompeTopPushManager>(includeInactive: true)!;
    private static CompeEffectManager Effects => CompeEffectManager.Instance;

    [Test]
    public void Countdown_has_no_hours_and_blinks_in_the_last_seconds()
    {
        Visit.Begin(STATE_RECRUIT, 62 * 60);
        Visit.Open();
        int left = Visit.Room.competitionStartTime - RoomVisit.Now;
        string[] shown = [$"{left / 60}:{left % 60:00}", $"{(left + 1) / 60}:{(left + 1) % 60:00}"];
        Assert.That(left, Is.GreaterThan(3600));
        Assert.That(shown, Does.Contain(Clock.m_txtCountdown.Text));
        Assert.That(Clock.m_twJustBefore.Enabled, Is.False);

        Visit.Wait(left - 4);
        Assert.That(Clock.m_txtCountdown.Text, Does.Match("^0:0[345]$"));
        Assert.That(Clock.m_twJustBefore.Enabled);
    }

    [Test]
    public void Entries_are_counted_up_to_the_size_of_a_team_and_new_players_named_one_by_one()
    {
        Visit.Begin(STATE_RECRUIT);
        Visit.Room.isJoined = false;
        Visit.Info.memberList.RemoveAt(0);
        Visit.Open();
        for (int i = 0; i < 7; i++)
        {
            Visit.Tell(new PshMemberListUpdate
            {
                eventType = PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN,
                memberInfo = RoomVisit.Member(2000 + i, CompetitionTeam.TEAM_BLUE),
                blueMemberSize = 95 + i,
                redMemberSize = 3,
            });
        }
        Visit.Wait(2.5f);
        CompeTopEntryCircle circle = News.m_entryCircle;
        Assert.That((circle.m_txtEntryNumBlue.Text, circle.m_txtEntryNumRed.Text, circle.m_txtEntryNumTotal.Text),
            Is.EqualTo(("100", "3", "103")));
        Assert.That(Named().Length, Is.InRange(2, 3));
        Visit.Wait(8);
        Assert.That(Named(), Is.EqualTo(Enumerable.Range(2002, 5).Select(static id => $"Member {id}")), "the last five stay");

        static string[] Named() =>
            [.. News.m_justJoinList.GetComponentsInChildren<CompeJustJoinComponent>().Select(static row => row.m_txtPlayerName.Text)];
    }

    [Test]
    public void Effects_replace_each_other_and_are_gone_when_the_stage_is_cleared()
    {
        Visit.Begin(STATE_BATTLE);
        Visit.Open();
        Effects.Clear();

        Effects.PlayEffectYourTeamBlue();
        Effects.PlayEffectYourTeamRed();
        Effects.PlayEffectKeySparkBlueLoop(1);
        Effects.PlayEffectKeySparkBlueLoop(4);
        Effects.PlayEffectKeyRedLoop();
        Assert.That(On(Effects.BlueKeyTransform), Is.EqualTo("fx_compe_base_key_spark_blue_04_loop"));
        Assert.That(On(Effects.RedKeyTransform), Is.EqualTo("fx_compe_base_key_red_loop fx_compe_yourteam_loop"));

        Effects.PlayEffectKeyRedLose(CompetitionTeam.TEAM_RED);
        Assert.That(On(Effects.RedKeyTransform), Is.EqualTo("fx_compe_base_key_red_lose fx_compe_yourteam_loop"));
        Visit.Wait(2.2f);
        Assert.That(On(Effects.RedKeyTransform), Does.Not.Contain("yourteam"), "the losers' mark goes out soon");

        Effects.PlayEffectGetPointBlue(7);
        Assert.That(On(Effects.m_tfTextPlusBlue), Is.EqualTo("fx_compe_base_key_get_blue fx_compe_text_plus_blue_7"));
        Effects.Clear();
        Visit.Step();
        Assert.That(On(Effects.BlueKeyTransform) + On(Effects.RedKeyTransform) + On(Effects.m_tfTextPlusBlue), Is.Empty);

        static string On(Transform anchor) => string.Join(' ', anchor.GetComponentsInChildren<ParticleSystem>()
            .Select(particles =>
            {
                Transform effect = particles.Transform;
                while (effect.Parent != anchor) effect = effect.Parent!;
                return effect.SceneObject.Name.Replace("(Clone)", "", StringComparison.Ordinal);
            })
            .Distinct().Order(StringComparer.Ordinal));
    }

    [Test]
    public void Camera_and_fog_are_given_back()
    {
        var before = Look();
        Visit.Begin(STATE_BATTLE);
        Visit.Open();
        var inRoom = Look();
        Assert.That(inRoom.Parent, Is.SameAs(Effects.CameraParent));
        Assert.That(inRoom.Fog, Is.Not.EqualTo(before.Fog));
        Visit.Leave();
        Assert.That(Look(), Is.EqualTo(before));

        static (Transform? Parent, float Field, Color Ground, (Color, float, float) Fog) Look()
        {
            Camera camera = MainControl.Instance.mainCamera!;
            return (camera.Transform.Parent, camera.FieldOfView, camera.BackgroundColor,
                (SceneLook.FogColor, SceneLook.FogStart, SceneLook.FogEnd));
        }
    }

    /// <summary>The footer follows the clock, whatever the server last said.</summary>
    [Test]
    public void Footer_tells_how_far_a_joined_competition_is()
    {
        CompeProgressImage badge = FooterMenu.Instance.imageJoinCompetition!;
        int now = RoomVisit.Now;
        badge.SetState(new ObservableUserData.CompeJoinInfo
        {
            CompeRoom = new CompetitionRoom { roomId = 1, competitionStartTime = now + 70, competitionState = STATE_RECRUIT, createUserId = RoomVisit.OwnerId },
            EndTime = now + 150,
            ResultTime = now + 230,
        });
        Assert.That((Shown(), badge.m_txtCountdown.Text), Is.EqualTo(("wait", "2")), "begun minutes count");
        string phases = "";
        for (int i = 0; i < 4; i++, Visit.Wait(80)) phases += Shown() + " ";
        Assert.That(phases, Is.EqualTo("wait join count over "));
        badge.SetState(null);
        Assert.That(Shown(), Is.Empty);

        string Shown() => (badge.m_goCountdown.ActiveSelf ? "wait" : "") + (badge.m_imgJoin.Enabled ? "join" : "")
            + (badge.m_imgStart.Enabled ? "watch" : "")
                + (badge.m_imgAggregate.Enabled ? "count" : "")
                + (badge.m_imgFinish.Enabled ? "over" : "");
    }
}
