using Servers.Relay;
using structure;
using Vandrix;

namespace Game.Tests;

/// <summary>An online battle whose only person leads it. The benchmarks use it as well.</summary>
/// <param name="StageId">of an arena; without meaning on a stage of pieces</param>
/// <param name="Players">of both teams, seated. The one who is no bot becomes the player who is logged in</param>
public sealed record HostedBattle(common.BattleType Type, int StageId, IReadOnlyList<Player> Players)
{
    private const float LongestLoad = 60;

    public int BgmId { get; init; }

    /// <summary>The rules that the battle itself keeps to, by their types; empty for the usual ones.</summary>
    public IReadOnlyList<float> RuleValues { get; init; } = [];

    /// <summary>A stage of pieces in place of an arena, and the id of what lies around it.</summary>
    public (KyStageMakerStageSaveData Stage, int Surroundings)? Built { get; init; }

    /// <summary>As the relay knows it.</summary>
    public string RoomId { get; init; } = Guid.NewGuid().ToString("N");

    /// <summary>Opens its scene in place of the battle that runs. From now on the relay is stepped with the stage.</summary>
    public void Open(BattleStage stage)
    {
        KyGameStatus status = KyGameStatus.Instance;
        ChooseStage(status);
        Players.First(static player => !player.isBot).user = status.user;
        stage.Relay.Open(RoomId, [status.userId], BattleTerms.Open);
        status.battleRoom = new KyGameStatus.BattleRoom(
            RoomId, StageId, BgmId, stage.Relay.KeyOf(RoomId, status.userId), stage.Relay.Port, status.userId,
            Team(EGroupId.Blue), Team(EGroupId.Red), [], Type, 0, null);
        stage.Stage.Stepped = () =>
        {
            stage.Network.Advance(Stage.Frame);
            stage.Relay.Tick(TimeSpan.FromSeconds(stage.Network.Seconds));
        };

        KyBattleManagerBase? former = KyBattleManagerSwitcher.battleManager;
        status.battleMode = KyGameStatus.EBattleMode.Multi;
        KySceneManager.Instance.LoadScene(KySceneNameDefine.Game);
        stage.Until(() => former == null && KyBattleManagerSwitcher.battleManager != null, "the battle scene is open", LongestLoad);
        ApplyRules(status);                             // only now: the former battle's end clears them
    }

    private List<Player> Team(EGroupId group) => [.. Players.Where(player => player.groupId == (int)group)];

    private void ChooseStage(KyGameStatus status)
    {
        status.stageMakerStageData.Clear();
        if (Built is not { } built) return;
        var info = new common.StageMakerClientStageInfo { stageInfo = new() { baseStageId = built.Surroundings } };
        status.stageMakerStageData.SetData(built.Stage, info, KyStageMakerDefine.ReturnPlace.Main);
    }

    private void ApplyRules(KyGameStatus status)
    {
        if (RuleValues.Count == 0) return;
        KyGameStatus.CustomRule? rule = Type == common.BattleType.BATTLE_TYPE_CUSTOM ? status.customRule : status.eventRule;
        rule!.Set([.. RuleValues]);
    }
}
