using System.Collections;
using System.Reactive;

namespace Main.Common;

/// <summary>
/// What one screen hands to the next: written before that one is shown, read in its <see cref="MainContentView.BeforeDisplay"/>.
/// Each value stays until somebody writes another.
/// </summary>
public sealed class MainViewArgs : Singleton<MainViewArgs>
{
    // Written directly, they do not mark the arguments as ready.
    [NotInTemplate] public int stageId, singleHeroId, gachaCardIndex, confirmHeroId;
    [NotInTemplate] public bool arenaRoomHost, custmoRoomHost;
    [NotInTemplate] public BattleViewMode battleViewMode;
    private bool ready;

    // The next battle

    public int HeroId { get; set; }

    /// <summary>The hero's costume.</summary>
    public int VariationNo { get; set; }
    public int DeckIndex { get; set; }
    public int StageId { get => stageId; set => Set(ref stageId, value); }
    public bool StageSelectByRandom { get; set; }

    /// <summary>The stage was built by a player.</summary>
    public bool IsStageMaker { get; set; }
    public BattleViewMode BattleViewMode { get => battleViewMode; set => Set(ref battleViewMode, value); }
    public RankMatchMode RankMatchMode { get; set; }
    public int ArenaId { get; set; }
    public int ArenaRoomId { get; set; }

    /// <summary>The player opens the room, and does not join it.</summary>
    public bool ArenaRoomHost { get => arenaRoomHost; set => Set(ref arenaRoomHost, value); }
    public bool ArenaRoomMatch { get; set; }
    public int CustomRoomId { get; set; }
    public bool CustomRoomHost { get => custmoRoomHost; set => Set(ref custmoRoomHost, value); }
    public bool IsLobbyCustomRoom { get; set; }
    public bool JoinRoomAsAudience { get; set; }

    /// <summary>The players whom a spectator may watch.</summary>
    public List<int>? audienceCanWatchUserSet { get; set; }
    public int SingleHeroId { get => singleHeroId; set => Set(ref singleHeroId, value); }
    public int SingleChallengeNo { get; set; }

    // Cards and draws

    public int CardId { get; set; }
    public bool ShowCardImage { get; set; }
    public bool HideCardImage { get; set; }
    public message.ReqPlayCardGacha? ReqPlayCardGacha { get; set; }
    public message.ResPlayCardGacha? ResPlayCardGacha { get; set; }
    public message.ResOpenTimeReward? ResOpenTimeReward { get; set; }
    public message.ResPlayHeroGacha? ResPlayHeroGacha { get; set; }
    public message.ResExchangeCard? ResExchangeCard { get; set; }

    /// <summary>The card as it was.</summary>
    public structure.CardInfo? BeforeExchange { get; set; }
    public bool FromExchangeCard { get; set; }
    public int GachaCardIndex { get => gachaCardIndex; set => Set(ref gachaCardIndex, value); }

    // Profiles, guilds, competitions

    /// <summary>The hero whose profile is shown.</summary>
    public int ConfirmHeroId { get => confirmHeroId; set => Set(ref confirmHeroId, value); }
    public int ConfirmpVariationNo { get; set; }
    public int PhraseId { get; set; }
    public MenuMode MenuMode { get; set; }

    /// <summary>Those that went since the program began: lists leave them out.</summary>
    public HashSet<int> DissolvedGuildId { get; set; } = [];

    /// <summary>Nobody can be answered or followed from the time line.</summary>
    public bool TimeLineViewMode { get; set; }
    public bool CompeNeedReconnect { get; set; }

    /// <summary>
    /// One value: at once when the arguments are marked as ready, else a frame later. Until then they can still be written.
    /// </summary>
    public IObservable<Unit> OnReady() => Streams.FromRoutine(_Reverse);

    /// <summary>Takes the mark away. The values stay.</summary>
    public void Clear() => ready = false;

    private IEnumerator _Reverse()
    {
        if (!ready) yield return null;
        ready = true;
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        ready = true;
    }
}
