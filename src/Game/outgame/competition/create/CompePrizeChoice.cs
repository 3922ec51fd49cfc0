using common;
using Protocol;

namespace Main.Competition;

/// <summary>The last choice of prizes, as it is kept on this machine: a list without a record around it.</summary>
internal sealed class CompePrizeChoice : Record
{
    private const int Entry = 1, EntrySize = 32;

    public List<CompetitionReward> Prizes { get; init; } = [];

    public override void Write(WireWriter writer)
    {
        foreach (CompetitionReward prize in Prizes)
        {
            int start = writer.Enter(Entry, prize);
            prize.Write(writer);
            writer.Leave(start);
        }
    }

    public override void Read(ref WireReader reader)
    {
        while (reader.Next() is var field and not 0)
        {
            if (field != Entry) throw new WireException($"field {field} in a list");
            var prize = new CompetitionReward();
            int end = reader.Enter(EntrySize, Prizes.Count);
            prize.Read(ref reader);
            reader.Leave(end);
            Prizes.Add(prize);
        }
    }
}
