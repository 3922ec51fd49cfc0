/*
 * Listens to battles as they run. The first test renders the mixer alongside ninety seconds of
 * automatic fight and judges loudness, peaks and the variety of clips heard. The second starts
 * looping sounds, changes the scene and expects silence from the loops.
 */
namespace Game.Tests;

public sealed class BattleSoundTests
{
    [Test]
    public void A_whole_fight_is_well_heard_and_leaves_room_below_the_limit()
    {
        using var battle = BattleStage.Match(challenge: 2);
        battle.AutoPlay();
        // Sized for a thirtieth of a second, so that one rendered block matches one battle step.
        var block = new float[Mixer.Rate / 30 * 2];
        var peaks = new List<float>();
        var heard = new HashSet<string>();
        double energy = 0;
        // The main mixer is shared, so the finally block switches its output off again even when
        // the fight fails.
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
        // Mean power as decibels: an average square of 0.01 gives -20, which is within the
        // accepted range.
        double decibels = 10 * Math.Log10(energy / peaks.Count);
        int limited = peaks.Count(static peak => peak > 0.99f);
        TestContext.Out.WriteLine($"mean={decibels:0.0} dB peak={peaks.Max():0.00} limited_frames={limited} sounds={heard.Count}");

        Assert.That(decibels, Is.InRange(-26, -15));
        // Of 2700 frames the integer division allows 13, so at most 12 may come near the limit.
        Assert.That(limited, Is.LessThan(peaks.Count / 200));
        foreach (string kind in new[] { "bgm_", "se_hero_step", "se_hero_hit", "se_game_land_", "vo_an00", "_hurt", "vo_sys_" })
            Assert.That(heard, Has.Some.Contains(kind));
    }

    /// <summary>Such as the hum of a shot that is held when the player leaves.</summary>
    [Test]
    public void What_would_be_heard_for_ever_ends_with_its_scene()
    {
        using var duel = new StageDuel("bg00");
        duel.Put(duel.Own, new Vector3(0, 0, -24));
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Space));
        duel.Battle.Until(() => Loops().Contains("se_bg00_action_original04loop"), "the shot hums");
        // Delayed by two seconds, this loop is still waiting when the scene changes. The four
        // seconds after that would let it start if it had not been dropped.
        KyAudioManager.PlaySe3D("se_game_key_area_max00", Vector3.Zero, aDelay: 2, isLoop: true);
        KySceneManager.Instance.LoadScene(KySceneNameDefine.Game);
        duel.Battle.Wait(4);
        Assert.That(Loops(), Is.Empty);

        static List<string> Loops() => KyAudioManager.Instance.AudioSePlayers
            .FindAll(static player => player.Source.IsPlaying && player.Source.Loop)
            .ConvertAll(static player => player.Source.Clip!.Name);
    }
}
