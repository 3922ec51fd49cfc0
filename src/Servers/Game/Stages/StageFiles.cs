using System.Globalization;
using Servers.Http;
using Servers.Storage;

namespace Servers.Game.Stages;

/// <summary>A file of a published stage, as clients ask for it: "/stages/01000000/01234000/01234567/1234567.data", or its ".banner".</summary>
internal sealed record StageFiles(int StageId, bool IsBanner)
{
    public static StageFiles? Parse(HttpCall call)
    {
        if (call.Method != "GET" || call.Path.Split('/') is not ["", "stages", _, _, _, var name]) return null;
        string kind = Path.GetExtension(name);
        if (kind is not (".data" or ".banner")) return null;
        return int.TryParse(name[..^kind.Length], NumberStyles.None, CultureInfo.InvariantCulture, out int id)
            ? new StageFiles(id, kind == ".banner")
            : null;
    }

    public byte[]? Read(PublishedStages stages) => IsBanner ? stages.Banner(StageId) : stages.Data(StageId);
}
