/*
 * Plays out the capture, guarding, growth and shrinking of a battle land in a running match. Each
 * test gets a fresh StageDuel, places heroes on or off the middle land, lets battle time pass with
 * Wait or Until, and then reads the state of the land. GiveToRed is the shortcut for tests that
 * need an owned land of a known size before the heroes step in. The last test works on several
 * lands and compares the winner and the stage's description with what was captured.
 */
using structure;

namespace Game.Tests;

public sealed class LandTests
{
    private const int Blue = (int)EGroupId.Blue, Red = (int)EGroupId.Red, Free = (int)EGroupId.Free;

    private StageDuel _duel = null!;

    private BattleStage Battle => _duel.Battle;
    private KyStageLand Land => _duel.Middle;

    [SetUp]
    public void SetUp() => _duel = new StageDuel();

    [TearDown]
    public void TearDown() => _duel.Dispose();

    [Test]
    public void A_hero_takes_a_free_land_at_its_key_and_it_grows_only_while_he_stays()
    {
        // The negative distance lies on blue's side of the key: at 3.8 metres he stands too far
        // off to turn it, at 2 metres he is close enough.
        _duel.PutOnMiddle(_duel.Own, -3.8f);
        Battle.Wait(2);
        Assert.That(Land.GroupId, Is.EqualTo(Free), "its ground is not its key");

        _duel.PutOnMiddle(_duel.Own, -2);
        Battle.Until(() => Land.CompleteGroupId == Blue, "the key has turned");
        Assert.That(Land.LastCapturedHeroLink, Is.SameAs(_duel.Own));
        Battle.Until(() => Land.IsIncraseArea, "it grows");
        float before = Land.AreaSize;
        Battle.Wait(2);
        // Growth is linear, so two seconds must add twice the speed; the tolerance absorbs the
        // frames at both ends.
        Assert.That(Land.AreaSize - before, Is.EqualTo(2 * Land.MaxAreaUpSpeed).Within(0.05));

        _duel.SendHome(_duel.Own);
        // Read after SendHome, which steps a few frames itself, so growth from his last moments on
        // the land is already in the number.
        float left = Land.AreaSize;
        Battle.Wait(2);
        Assert.That(Land.AreaSize, Is.EqualTo(left));

        _duel.PutOnMiddle(_duel.Own, -2);
        Battle.Until(() => Land.IsAreaSizeMax, "it is fully grown", 60);
        // One more second at the limit shows that the size is clamped there and does not creep
        // past it.
        Battle.Wait(1);
        Assert.That(Land.AreaSize, Is.EqualTo(Land.MaxAreaSize));
    }

    [Test]
    public void A_key_bursts_into_the_same_pieces_each_time_it_changes_hands()
    {
        const string Pieces = "KeyBreak(Clone)";
        Battle.Capture(EGroupId.Blue, Land);
        Battle.Until(static () => SceneObject.Find(Pieces) != null, "the key bursts");
        // The reference is kept on purpose: if a second burst made a new copy, this object would
        // stay inactive and the later wait would fail.
        SceneObject pieces = SceneObject.Find(Pieces)!;
        Battle.Until(() => !pieces.ActiveSelf, "the pieces are gone");
        Battle.Capture(EGroupId.Red, Land);
        Battle.Until(() => pieces.ActiveSelf, "it bursts again");
        Assert.That(pieces.GetComponentsInChildren<ParticleSystem>().Sum(static system => system.ParticleCount), Is.Positive);
    }

    [Test]
    public void A_guarded_land_holds_and_an_abandoned_one_shrinks_until_it_changes_hands()
    {
        GiveToRed(size: 8);
        _duel.PutOnMiddle(_duel.Enemy, 7);
        Battle.Until(() => Land.IsGuarding, "red guards it");
        // Both heroes are now inside an area of 8: red at 7 guards it, blue at 2 stands by the
        // key. The land counts as being captured while its size holds, yet blue's hero does not
        // count as capturing.
        _duel.PutOnMiddle(_duel.Own, -2);
        float held = Land.AreaSize;
        Battle.Wait(1.5f);
        Assert.That((Land.AreaSize, Land.IsCapturing, _duel.Own.Hero.IsLandCapturing()), Is.EqualTo((held, true, false)));

        _duel.SendHome(_duel.Enemy);
        // Without its guard the land shrinks first, here from 8 to below 7, and still belongs to
        // red; it passes to blue later and then starts from the smallest size.
        Battle.Until(() => Land.AreaSize < held - 1, "it shrinks");
        Assert.That(Land.GroupId, Is.EqualTo(Red));
        // Half health makes the healing visible, since a hero at full health would pass the check
        // without it.
        _duel.Own.Hero.SetHp(_duel.Own.Hero.MaxHp / 2);
        Battle.Until(() => Land.GroupId == Blue, "blue has it");
        Assert.That((Land.LastGroupId, Land.AreaSize), Is.EqualTo((Red, Land.MinAreaSize)));
        Assert.That(_duel.Own.Hero.Hp, Is.EqualTo(_duel.Own.Hero.MaxHp), "a capture heals");
    }

    [Test]
    public void Owners_who_step_off_a_land_cannot_guard_it_again_at_once()
    {
        GiveToRed(size: 6);
        _duel.PutOnMiddle(_duel.Enemy, 4);
        Battle.Until(() => Land.IsGuarding, "red guards it");
        _duel.SendHome(_duel.Enemy);
        // The trip home and back takes just a few frames, so the cooldown begun by leaving is
        // still running.
        _duel.PutOnMiddle(_duel.Enemy, 4);
        Assert.That(Land.CooldownTimer, Is.Positive);
        Assert.That(Land.IsGuarding, Is.False);

        Battle.Wait(Land.CooldownTimer + 0.2f);
        Assert.That(Land.IsGuarding, Is.True);
    }

    [Test]
    public void Skills_shrink_a_land_and_keep_it_from_growing()
    {
        GiveToRed(size: Land.MaxAreaSize);
        Land.ChangeAreaSize(1, 0, aIsSpread: false);
        Battle.Wait(0.5f);
        // The shrinking is spread over one second, so half a second in, the size is midway between
        // the limits.
        Assert.That(Land.AreaSize, Is.EqualTo((Land.MinAreaSize + Land.MaxAreaSize) / 2).Within(0.4));
        Battle.Wait(1);
        // It ends at the smallest size and not at zero, and red remains the owner.
        Assert.That((Land.AreaSize, Land.GroupId), Is.EqualTo((Land.MinAreaSize, Red)));

        Land.AreaSizeSpreadLock(3, null, null);
        _duel.PutOnMiddle(_duel.Enemy, 3);
        // The lock lasts 3 seconds: after 2.5 red guards without growth, and after 1.5 more it has
        // run out and the land grows.
        Battle.Wait(2.5f);
        Assert.That((Land.IsGuarding, Land.AreaSize), Is.EqualTo((true, Land.MinAreaSize)));
        Battle.Wait(1.5f);
        Assert.That(Land.AreaSize, Is.GreaterThan(Land.MinAreaSize));
    }

    [Test]
    public void The_team_with_more_lands_wins_and_the_host_tells_of_every_land()
    {
        KyStage stage = StageDuel.Stage;
        Battle.Capture(EGroupId.Blue, Battle.Lands[0]);
        Battle.Capture(EGroupId.Red, Battle.Lands[1]);
        // One land against one is a draw, which is reported as no group.
        Assert.That(stage.CalcWinnerGroup(), Is.EqualTo((int)EGroupId.None));

        Battle.Capture(EGroupId.Red, Battle.Lands[3]);
        Assert.That((stage.CalcWinnerGroup(), stage.IsAllLandDestroyed(Red)), Is.EqualTo((Red, false)));
        List<LandInfo> told = stage.Describe().land;
        // Lands 0, 1 and 3 were captured, so 2 and 4 are told as free; the order must match that
        // of the lands.
        Assert.That(told.Select(static info => info.groupId), Is.EqualTo([Blue, Red, Free, Red, Free]));
        Assert.That(told.Select(static info => info.landId), Is.EqualTo(Battle.Lands.Select(static land => land.LandId)));
    }

    /// <summary>
    /// Waits for the key and the cooldown before the size is set, because a running cooldown would
    /// keep red from guarding. UpdateAreaSize then has to follow the direct change of the field.
    /// </summary>
    private void GiveToRed(float size)
    {
        Battle.Capture(EGroupId.Red, Land);
        Battle.Until(() => Land.CompleteGroupId == Red && Land.CooldownTimer <= 0, "the key has turned");
        Land.AreaSize = size;
        Land.UpdateAreaSize();
    }
}
