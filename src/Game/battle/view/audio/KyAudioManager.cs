/*
 * Builds the audio players and lends them to sounds. CreationStep makes them through AddPlayer,
 * each on its own child object with an output group, and each adds itself to m_AudioPlayers when
 * it is enabled. A channel is not a stored list: PlayersOf picks the registered players whose
 * source has the channel's group. For a sound, Prepare sets up an idle player and the caller
 * starts it; nothing is queued, so a busy channel yields null. Music does not use Prepare but the
 * table m_apBgmList.
 */
namespace Vandrix;

/// <summary>Everything that players hear goes through it. Without one, its operations do nothing.</summary>
public sealed partial class KyAudioManager : Singleton<KyAudioManager>
{
    /// <summary>
    /// The loader chooses the folder and the way of playing by this type.
    /// </summary>
    public enum EAudioType { Bgm, Se, Jingle, Voice, SystemVoice }

    /// <summary>Flat, at a place, or at a place and heard farther.</summary>
    public enum EPlaySpace { None, TwoD, ThreeD, ThreeDGlobal }

    /// <summary>As a distance: the manager's own for the play space.</summary>
    private const float UsualDistance = -1;

    [NotInTemplate] public Mixer Mixer = Mixer.Main;

    // Their volumes leave room for a whole fight over the music.
    [NotInTemplate] public MixerGroup MixerMasterGroup = new("Master");
    [NotInTemplate] public MixerGroup MixerBgmGroup = new("Bgm") { Volume = 0.6f };
    [NotInTemplate] public MixerGroup MixerSeGroup = new("Se") { Volume = 0.6f };
    [NotInTemplate] public MixerGroup MixerVoiceGroup = new("Voice") { Volume = 0.55f };
    [NotInTemplate] public MixerGroup MixerJingleGroup = new("Jingle") { Volume = 0.7f };

    /// <summary>Nearer than the first a sound gets no louder; beyond the second it is silent.</summary>
    public float m_minDistanceVoice = 1, m_maxDistanceVoice = 300;
    public float m_minDistanceSe = 1, m_maxDistanceSe = 300;
    public float m_minDistanceSeGlobal = 1, m_maxDistanceSeGlobal = 300;

    /// <summary>Pairs of music players.</summary>
    public int m_BgmFlip = 2;
    /// <summary>
    /// The counts are read once, in _initializeMember, so a later change adds no players. They
    /// limit how many sounds of a channel can be heard together.
    /// </summary>
    public int m_SeAudioSourceCount = 16;
    public int m_VoiceAudioSourceCount = 8;
    public int m_JingleAudioSourceCount = 1;

    private readonly List<KyAudioPlayer> m_AudioPlayers = new(64);

    /// <summary>
    /// Reused so that a look at a channel allocates no new list. Each channel has its own, so one
    /// can be walked while another is read. Reading the same property again inside its own loop
    /// would change the list and make the foreach throw.
    /// </summary>
    private readonly List<KyAudioPlayer> m_TempAudioMasterPlayers = new(32), m_TempAudioBgmPlayers = new(32),
        m_TempAudioSePlayers = new(32), m_TempAudioVoicePlayers = new(32), m_TempAudioJinglePlayers = new(32);

    // Each of these lists is filled anew by every call.
    public List<KyAudioPlayer> AudioMasterPlayers => PlayersOf(MixerMasterGroup, m_TempAudioMasterPlayers);
    public List<KyAudioPlayer> AudioBgmPlayers => PlayersOf(MixerBgmGroup, m_TempAudioBgmPlayers);
    public List<KyAudioPlayer> AudioSePlayers => PlayersOf(MixerSeGroup, m_TempAudioSePlayers);
    public List<KyAudioPlayer> AudioVoicePlayers => PlayersOf(MixerVoiceGroup, m_TempAudioVoicePlayers);
    public List<KyAudioPlayer> AudioJinglePlayers => PlayersOf(MixerJingleGroup, m_TempAudioJinglePlayers);

    /// <summary>
    /// Called by KyAudioPlayer as it is enabled and disabled, so a disabled player drops out of its
    /// channel.
    /// </summary>
    public void RegistPlayer(KyAudioPlayer aPlayer) => m_AudioPlayers.Add(aPlayer);
    public void UnregistPlayer(KyAudioPlayer aPlayer) => m_AudioPlayers.Remove(aPlayer);

    protected override void CreationStep()
    {
        // Players are built only if CheckInstance accepts this object.
        if (CheckInstance()) _initializeMember();
    }

    private void _initializeMember()
    {
        for (int i = 0; i < m_SeAudioSourceCount; i++) AddPlayer($"se{i}", MixerSeGroup);

        // One row for each pair, with the intro in column 0 and the loop in column 1. The defaults
        // give bgm00, bgm01, bgm10 and bgm11. IntroPlayer and LoopPlayer cannot be used before
        // this table is filled.
        m_apBgmList = new KyAudioPlayer[m_BgmFlip, (int)EBgmIndex.SIZE_OF];
        for (int row = 0; row < m_BgmFlip; row++)
            for (int column = 0; column < (int)EBgmIndex.SIZE_OF; column++)
                m_apBgmList[row, column] = AddPlayer($"bgm{row}{column}", MixerBgmGroup);
        m_currentBgmFlipIndex = 0;

        for (int i = 0; i < m_JingleAudioSourceCount; i++) AddPlayer($"jingle{i}", MixerJingleGroup);
        for (int i = 0; i < m_VoiceAudioSourceCount; i++)
            _setMinMaxDistance(AddPlayer($"voice{i}", MixerVoiceGroup).Source, m_minDistanceVoice, m_maxDistanceVoice);
    }

    private KyAudioPlayer AddPlayer(string name, MixerGroup group)
    {
        // Each player needs an object of its own, since Prepare moves it to the place of its
        // sound.
        var holder = new SceneObject(name);
        holder.Transform.SetParent(Transform, keepWorldPlacement: false);
        var source = holder.AddComponent<AudioSource>();
        source.Output = group;
        var player = holder.AddComponent<KyAudioPlayer>();
        player.Source = source;
        return player;
    }

    private List<KyAudioPlayer> PlayersOf(MixerGroup group, List<KyAudioPlayer> result)
    {
        result.Clear();
        // A player may register before AddPlayer has given it its source, hence the null test.
        foreach (KyAudioPlayer player in m_AudioPlayers)
            if (player.Source != null && player.Source.Output == group) result.Add(player);
        return result;
    }

    /// <summary>
    /// IsValid comes first because callers go on to use Instance. At level 0 a sound is not started
    /// at all, so it takes up no player.
    /// </summary>
    private static bool IsAudible(KyConfigParam.SoundSetting.VolumeSetting setting) => IsValid && setting.Level >= 1;

    private static KyAudioPlayer? _findFreeSeAudioPlayer(List<KyAudioPlayer> players)
    {
        // Serves voices and jingles as well as effects. A player that is fading out still counts
        // as busy.
        foreach (KyAudioPlayer player in players)
            if (!player.Source.IsPlaying) return player;
        return null;
    }

    /// <summary>One that is not already ending: a loop may have begun again while its forerunner fades.</summary>
    private static KyAudioPlayer? _findAudioPlayerBySourceName(List<KyAudioPlayer> players, string aSourceName)
    {
        // Used only if every match is already fading. If a loop was stopped with a fade and
        // started again, two players hold the same clip, and the newer one must be found.
        KyAudioPlayer? ending = null;
        foreach (KyAudioPlayer player in players)
        {
            if (!player.Source.IsPlaying || player.Source.Clip == null || player.Source.Clip.Name != aSourceName) continue;
            if (!player.IsFadeStopping) return player;
            if (ending == null) ending = player;
        }
        return ending;
    }

    private static void Stop(KyAudioPlayer? player, double fadeSec)
    {
        if (player == null) return;
        // Zero or less stops the sound at once.
        if (fadeSec > 0) player.StopFadeOut(fadeSec);
        else player.Stop();
    }

    /// <summary>Gives a free player of a channel its next sound; none when all are busy.</summary>
    private KyAudioPlayer? Prepare(List<KyAudioPlayer> channel, AudioClip clip, float pitch, in Place place)
    {
        // The player is not reserved: until the caller starts it, it counts as free and the next
        // call could get it too.
        KyAudioPlayer? player = _findFreeSeAudioPlayer(channel);
        if (player == null) return null;
        player.TransformCache.Position = place.Position;
        AudioSource source = player.Source;
        source.Clip = clip;
        source.Pitch = pitch;
        // Clears what the player's last sound may have left; a caller that wants a loop must set
        // it afterwards.
        source.Loop = false;
        source.SpatialBlend = place.Space is EPlaySpace.ThreeD or EPlaySpace.ThreeDGlobal ? 1 : 0;

        bool isGlobal = place.Space == EPlaySpace.ThreeDGlobal;
        float min = isGlobal ? m_minDistanceSeGlobal : m_minDistanceSe;
        float max = isGlobal ? m_maxDistanceSeGlobal : m_maxDistanceSe;
        // A negative distance stands for the usual one, while 0 is taken as given. A ThreeD place
        // with 5 and -1 gets 5 and, by default, 300.
        _setMinMaxDistance(source, place.MinDistance >= 0 ? place.MinDistance : min, place.MaxDistance >= 0 ? place.MaxDistance : max);
        return player;
    }

    private static void _setMinMaxDistance(AudioSource source, float aMin, float aMax)
    {
        source.MinDistance = aMin;
        source.MaxDistance = aMax;
    }

    /// <summary>
    /// Turns an offset into a pitch: 0 gives the normal 1, 0.5 gives 1.5, -2 is held at 0 and 2.5
    /// at 3.
    /// </summary>
    private static float LimitedPitch(float addPitch) => Math.Clamp(1 + addPitch, 0, 3);

    /// <summary>Where a sound is heard from.</summary>
    private readonly record struct Place(
        EPlaySpace Space, Vector3 Position = default, float MinDistance = UsualDistance, float MaxDistance = UsualDistance);
}
