/*
 * Checks loading, playing, fading and stopping of sounds, voices and music through the static
 * calls of the audio manager. Begin publishes the content and then creates the manager that those
 * calls act on, while a few tests look into its players directly. Load fetches the bank that holds
 * Bell and waits for it. Time moves on only when a test steps the content stage, so fades and
 * delays can be checked at chosen frames.
 */
namespace Game.Tests;

/// <summary>The audio manager with the built banks and tunes.</summary>
public sealed class AudioManagerTests
{
    private const string Bell = "se_game_key_area_max00", Line = "vo_an00_special00";
    private ContentStage _content = null!;
    private KyAudioManager _audio = null!;

    /// <summary>
    /// Lists what sounds now; during a cross-fade this would hold two keys, so callers step past
    /// the fade first.
    /// </summary>
    private string[] Music =>
        [.. _audio.AudioBgmPlayers.Where(static player => player.Source.IsPlaying).Select(static player => player.Key!)];

    [SetUp]
    public void Begin()
    {
        _content = new ContentStage();
        _content.PublishBuilt();
        _audio = new SceneObject("Audio").AddComponent<KyAudioManager>();
    }

    [TearDown]
    public void End() => _content.Dispose();

    [Test]
    public void A_bank_stays_until_its_last_load_is_released()
    {
        Load();
        bool isCalled = false;
        // The second load finds the bank present and calls back at once, with no frame in between.
        // Two loads now need two releases: after the first the clip still has its length, after
        // the second it is gone.
        KyAudioManager.LoadSE("game", () => isCalled = true);
        KyAudioManager.ReleaseSE("game");
        Assert.That(isCalled && KyAudioManager.GetLength(Bell) > 0);
        KyAudioManager.ReleaseSE("game");
        Assert.That((KyAudioManager.GetLength(Bell), KyAudioManager.IsLoadSEComplete("game")), Is.EqualTo((0f, false)));
    }

    [Test]
    public void A_bank_that_did_not_come_is_asked_for_again()
    {
        // The published content lacks the bank, yet the load still calls back, as Load would
        // otherwise never return. The failure must not be remembered, so the next Load fetches the
        // bank.
        _content.Publish(ContentStage.Bundle("other", "text"));
        Load();
        Assert.That(KyAudioManager.GetLoadedSENames("game"), Is.Empty);
        _content.PublishBuilt();
        _content.Prepare();
        Load();
        Assert.That(KyAudioManager.GetLoadedSENames("game"), Does.Contain(Bell));
    }

    /// <summary>As a lounge lets go of its heroes' lines for battles.</summary>
    [Test]
    public void A_clip_that_went_alone_comes_back_with_its_bank()
    {
        Load();
        float length = KyAudioManager.GetLength(Bell);
        // Removing a clip leaves a gap in a loaded bank, and the next load has to fill it although
        // the bank was never released.
        KyAudioManager.ReleaseSEClips("game", [Bell]);
        Assert.That(KyAudioManager.GetLength(Bell), Is.Zero);
        Load();
        Assert.That(KyAudioManager.GetLength(Bell), Is.EqualTo(length).And.Positive);
    }

    [Test]
    public void A_listener_that_leaves_does_not_hold_up_the_other_banks()
    {
        // The subscription is dropped before loading is done; the bank must complete regardless,
        // and so must the one requested after it.
        KyAudioManager.LoadSEAsObservable("common").Subscribe(static _ => { }).Dispose();
        Load();
        Assert.That(KyAudioManager.IsLoadSEComplete("common"));
    }

    [Test]
    public void Sounds_beyond_the_channel_and_unknown_ones_are_dropped_but_have_ids()
    {
        Load();
        int[] ids =
            [KyAudioManager.PlaySe("se_unknown"), .. Enumerable.Range(0, 17).Select(static _ => KyAudioManager.PlaySe("SE/" + Bell))];
        // The unknown sound takes id 0 and the seventeen bells take 1 to 17. The channel holds
        // sixteen, so 1 to 16 play and 17 is dropped.
        Assert.That(ids, Is.EqualTo(Enumerable.Range(0, 18)));
        Assert.That(ids.Where(KyAudioManager.IsPlayingSe), Is.EqualTo(Enumerable.Range(1, 16)));
    }

    [Test]
    public void A_loop_waits_fades_in_and_can_be_stopped_while_its_forerunner_fades_out()
    {
        Load();
        int first = KyAudioManager.PlaySe(Bell, aDelay: 0.5f, isLoop: true);
        Assert.That(KyAudioManager.IsPlayingSe(first), Is.False);
        _content.Step(30);
        // At thirty frames a second, half a second goes to the delay and half to the fade-in,
        // which leaves the volume midway.
        Assert.That(_audio.AudioSePlayers[0].Source.Volume, Is.EqualTo(0.5f).Within(0.07));
        KyAudioManager.StopSe(Bell, 1);
        int second = KyAudioManager.PlaySe(Bell, isLoop: true);
        // Stops the second loop at once but must not cut short the first, which is still in its
        // one-second fade-out.
        KyAudioManager.StopSe(Bell);
        Assert.That((KyAudioManager.IsPlayingSe(first), KyAudioManager.IsPlayingSe(second)), Is.EqualTo((true, false)));
        _content.Step(31);
        Assert.That(KyAudioManager.IsPlayingSe(first), Is.False);
    }

    [Test]
    public void A_sound_that_goes_on_follows_the_volume_down_to_nothing()
    {
        Load();
        _audio.SceneObject.AddComponent<KyConfigParam>();
        // Skipping the fade-in means the zero volume below can come only from the setting.
        KyAudioManager.PlaySe(Bell, isLoop: true, ignoreLoopFadeIn: true);
        KyConfigParam.Sound.SE.Level = 0;
        KyConfigParam.ApplyEffectVolume();
        Assert.That(_audio.AudioSePlayers[0].Source, Has.Property("Volume").Zero.And.Property("IsPlaying").True);
    }

    /// <summary>
    /// The first line has level 2. A lower level is refused, an equal one plays beside it, and a
    /// higher one silences it; a different speaker does not compete.
    /// </summary>
    [TestCase(1, 1, true, false)]
    [TestCase(1, 2, true, true)]
    [TestCase(1, 3, false, true)]
    [TestCase(2, 3, true, true, Description = "another speaker")]
    public void A_line_gives_way_to_a_more_pressing_one_of_its_speaker(int speaker, int level, bool isFirstHeard, bool isSecondHeard)
    {
        KyAudioManager.LoadVoice("an00");
        _content.Stage.Until(() => KyAudioManager.IsLoadVoiceComplete("an00"), "the voices are loaded");
        // Both calls play the same clip, so the group ids 10 and 20 are what tells the lines
        // apart.
        KyAudioManager.PlayVoice3D(Line, default, emitterId: 1, groupId: 10, priorityLevel: 2);
        KyAudioManager.PlayVoice3D(Line, default, emitterId: speaker, groupId: 20, priorityLevel: level);
        Assert.That((KyAudioManager.IsPlayVoice(1, 10), KyAudioManager.IsPlayVoice(speaker, 20)),
            Is.EqualTo((isFirstHeard, isSecondHeard)));
    }

    /// <summary>
    /// The requests come without a frame between them, so the last one must win even though earlier
    /// ones have not yet faded; bgm_none leaves silence, like a stop.
    /// </summary>
    [TestCase("bgm_main01 bgm_battle01", "bgm_battle01")]
    [TestCase("bgm_main01 bgm_none", "")]
    [TestCase("bgm_main01 bgm_none bgm_main01", "bgm_main01")]
    [TestCase("bgm_main01 bgm_battle01 stop", "")]
    [TestCase("bgm_main01 stop bgm_main01", "bgm_main01")]
    public void Music_is_played_in_the_order_of_its_requests(string requests, string heard)
    {
        foreach (string name in requests.Split(' '))
        {
            if (name == "stop") KyAudioManager.StopBgm();
            else KyAudioManager.PlayBgm(name);
        }
        _content.Step(200);
        Assert.That(string.Join(' ', Music), Is.EqualTo(heard));
    }

    [Test]
    public void The_music_that_plays_is_not_begun_anew()
    {
        KyAudioManager.PlayBgm("bgm_main01");
        _content.Step(100);
        KyAudioManager.PlayBgm("bgm_main01");
        _content.Step(15);
        // A restart would show as a volume still fading in, or as a second playing source, on
        // which Single throws.
        Assert.That(_audio.AudioBgmPlayers.Single(static player => player.Source.IsPlaying).Source.Volume, Is.EqualTo(1));
    }

    /// <summary>
    /// Each call adds one load to the bank's count, which matters in tests that release it.
    /// </summary>
    private void Load()
    {
        bool isLoaded = false;
        KyAudioManager.LoadSE("game", () => isLoaded = true);
        _content.Stage.Until(() => isLoaded, "the bank is loaded");
    }
}
