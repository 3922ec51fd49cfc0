namespace structure;

public sealed partial class BattleReplayInfo
{
    /// <summary>The mark of a custom battle holds whatever the type says.</summary>
    public common.BattleType GetBattleType() => isCustom ? common.BattleType.BATTLE_TYPE_CUSTOM : battleType;
}
