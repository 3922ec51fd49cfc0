using common;
using Network.WebSocket;

namespace Main.CacheData;

// The rules that the player keeps for rooms of their own.
public static partial class ObservableUserData
{
    private static readonly BattleRegulationHolder battleRegulationHolderCustom = new(ESaveId.HomeBattleRegulationCustom);
    private static readonly BattleRegulationHolder battleRegulationHolderCompe = new(ESaveId.HomeBattleRegulationCompe);
    private static readonly BattleRegulationHolder battleRegulationHolderStageMaker = new(ESaveId.HomeBattleRegulationStageMaker);

    /// <summary>The kinds of room, each with slots of its own.</summary>
    public enum EBattleRegulationEditType { Custom, Compe, StageMaker }

    public static BattleRegulationHolder BattleRegulationHolderCurrent { get; private set; } = battleRegulationHolderCustom;

    public static void BattleRegulationSwitchHolder(EBattleRegulationEditType type) => BattleRegulationHolderCurrent = type switch
    {
        EBattleRegulationEditType.Compe => battleRegulationHolderCompe,
        EBattleRegulationEditType.StageMaker => battleRegulationHolderStageMaker,
        _ => battleRegulationHolderCustom,
    };

    private static void ForgetRules()
    {
        battleRegulationHolderCustom.Forget();
        battleRegulationHolderCompe.Forget();
        battleRegulationHolderStageMaker.Forget();
        BattleRegulationHolderCurrent = battleRegulationHolderCustom;
    }

    /// <summary>From the slot that is being edited; for a type that it lacks, one that is off and belongs to no list.</summary>
    public static BattleRegulation GetBattleRegulationByType(int type) =>
        BattleRegulationHolderCurrent.BattleRegulationListWork().regulations.Find(rule => (int)rule.type == type)
        ?? new BattleRegulation { type = (BattleRegulation.RegulationType)type };

    /// <summary>Four slots that are saved on this machine and the official one, each as it is edited and as it was last saved.</summary>
    public sealed class BattleRegulationHolder(ESaveId saveId)
    {
        public const int MAX_SIZE = 5, OFFICIAL_INDEX = 4;

        private readonly List<BattleRegulationList> battleRegulationListWork = [], battleRegulationListFix = [];

        public int SelectedIndex { get; set; }

        public BattleRegulationList BattleRegulationListWork()
        {
            Init();
            return battleRegulationListWork[SelectedIndex];
        }

        public BattleRegulationList BattleRegulationListFix()
        {
            Init();
            return battleRegulationListFix[SelectedIndex];
        }

        /// <summary>Reads the slots, unless it has them.</summary>
        public void Init()
        {
            if (battleRegulationListFix.Count > 0) return;
            List<ArrayByteWrapper> stored = KySave.LoadHomeValues<ArrayByteWrapper>(saveId);
            for (int slot = 0; slot < OFFICIAL_INDEX; slot++) battleRegulationListFix.Add(Read(stored.ElementAtOrDefault(slot)?.array));
            battleRegulationListFix.Add(KyMasterDataCustomRule.Instance.GetOffitialBattleRegulationList());
            battleRegulationListWork.AddRange(battleRegulationListFix.Select(static rules => rules.ToCommon()));
        }

        /// <summary>The slots are read again when they are next needed.</summary>
        internal void Forget()
        {
            battleRegulationListWork.Clear();
            battleRegulationListFix.Clear();
            SelectedIndex = 0;
        }

        public void Revert()
        {
            Init();
            Copy(battleRegulationListFix, battleRegulationListWork);
        }

        public void Save()
        {
            if (!IsChanged()) return;
            Copy(battleRegulationListWork, battleRegulationListFix);
            KySave.SaveHomeValues(
                saveId,
                battleRegulationListFix[..OFFICIAL_INDEX].ConvertAll(
                    static rules => ArrayByteWrapper.Create(ObservableSocket.Serialize(rules))));
        }

        public bool IsChanged() => !battleRegulationListWork.Zip(battleRegulationListFix, AreSame).All(static isSame => isSame);

        private static bool AreSame(BattleRegulationList a, BattleRegulationList b) =>
            a.regulations.Count == b.regulations.Count
                && a.regulations.Zip(b.regulations).All(static pair => pair.First.IsSame(pair.Second));

        private static void Copy(List<BattleRegulationList> from, List<BattleRegulationList> to)
        {
            for (int slot = 0; slot < from.Count; slot++) Replace(to[slot].regulations, from[slot].ToCommon().regulations);
        }

        /// <summary>The table says which rules there are; what was saved gives their values.</summary>
        private static BattleRegulationList Read(byte[]? stored)
        {
            BattleRegulationList rules = KyMasterDataCustomRule.Instance.GetDefaultBattleRegulationList();
            if (stored is null) return rules;
            try
            {
                List<BattleRegulation> saved = ObservableSocket.Deserialize<BattleRegulationList>(stored).regulations;
                Replace(rules.regulations, rules.regulations.ConvertAll(rule => saved.FindLast(one => one.type == rule.type) ?? rule));
            }
            catch (Protocol.WireException)
            {
                // A damaged slot starts from the defaults.
            }
            return rules;
        }
    }
}
