namespace Game.Tests;

public sealed class BattleSoundTests
{
    [Test]
    public void A_whole_fight_is_well_heard_and_leaves_room_below_the_limit()
    {
        using var battle = BattleStage.Match(challenge: 2);
        battle.AutoPlay();
        var block = new float[Mixer.Rate / 30 * 2];
        var peaks = new List<float>();
        var heard = new HashSet<string>();
        double energy = 0;
        Mixer.Main.HasOutput = true;
        try
        {
            for (int frame = 0; frame < 90 * 30; frame++)
            {
                battle.Step();
                Mixer.Main.Render(block);
                peaks.Add(block.Max(MathF.Abs));
                energy += block.Average(static sample => sample * sample);
                foreach (AudioSource source in KyAudioManager.Instance.GetComponentsInChildren<AudioSource>())
                    if (source.IsPlaying) heard.Add(source.Clip!.Name);
            }
        }
        finally
        {
            Mixer.Main.HasOutput = false;
        }
        double decibels = 10 * Math.Log10(energy / peaks.Count);
        int limited = peaks.Count(static peak => peak > 0.99f);
        TestContext.Out.WriteLine($"mean={decibels:0.0} dB peak={peaks.Max():0.00} limited_frames={limited} sounds={heard.Count}");

        Assert.That(decibels, Is.InRange(-26, -15));
        Assert.That(limited, Is.LessThan(peaks.Count / 200));
        foreach (string kind in new[] { "bgm_", "se_hero_step", "se_hero_hit", "se_game_land_", "vo_an00", "_hurt", "vo_sys_" })
            Assert.That(heard, Has.Some.Contains(kind));
    }
}
