using structure;
using static Main.Account.Analyze.HeroReportView;

namespace Main.Account.Analyze;

/// <summary>A hero's five ratios, for all battles and for the latest.</summary>
public sealed class HeroReportItem(KyMasterDataHeroRecord hero)
{
    public readonly KyMasterDataHeroRecord hero = hero;

    /// <summary>All battles, and the latest.</summary>
    public readonly Data[] data = [new(), new()];

    /// <summary>Which of the two is shown.</summary>
    public int dataIndex;

    public Data Shown => data[dataIndex];

    /// <summary>An entry for each <see cref="HeroReportType"/>.</summary>
    public sealed class Data
    {
        /// <summary>None for a hero that the player has never played.</summary>
        public readonly float?[] values = new float?[drdReportSize];

        /// <summary>No other hero has a better one.</summary>
        public readonly bool[] bestFlags = new bool[drdReportSize];

        public static Data Of(BattleScoreTotal? total, int allBattleCount)
        {
            var data = new Data();
            if (total is null) return data;
            data.values[(int)HeroReportType.ACTIBITY] = Ratio(total.battleCount, allBattleCount) * 100;
            data.values[(int)HeroReportType.WIN] = Ratio(total.winCount, total.battleCount) * 100;
            data.values[(int)HeroReportType.KILL] = Ratio(total.killCount, total.battleCount);
            data.values[(int)HeroReportType.DEATH] = Ratio(total.deathCount, total.battleCount);
            data.values[(int)HeroReportType.PORTAL] = Ratio(total.captureCount, total.battleCount);
            return data;
        }

        private static float Ratio(int part, int whole) => whole == 0 ? 0 : (float)part / whole;
    }
}
