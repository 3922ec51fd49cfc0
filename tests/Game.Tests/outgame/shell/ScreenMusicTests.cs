namespace Game.Tests;

public sealed class ScreenMusicTests
{
    private static string Music => string.Join(" ", KyAudioManager.Instance.AudioBgmPlayers
        .Where(static player => player.Source.IsPlaying && !player.IsFadeStopping)
        .Select(static player => player.Key));

    [Test]
    public void Draws_and_battles_have_music_of_their_own_for_those_who_stay()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages);
        Assert.That(Music, Is.EqualTo("bgm_main01"));
        visit.Walk("tap ButtonGacha\nwait 15\ntap ButtonHome\nwait 90");
        Assert.That(Music, Is.EqualTo("bgm_main01"), "passing through changes nothing");
        visit.Walk("tap ButtonGacha\nwait 90");
        Assert.That(Music, Is.EqualTo("bgm_gacha01"));
        visit.Walk("tap ButtonBattle\nwait 90");
        Assert.That(Music, Is.EqualTo("bgm_match01"));
        visit.Walk("tap ButtonHome\nwait 90");
        Assert.That(Music, Is.EqualTo("bgm_main01"));
    }
}
