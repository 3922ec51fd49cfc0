using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Servers.Http;
using Vandrix;
using static Vandrix.KyLanguageDefine;

namespace Servers.Content;

/// <summary>Hands out a page for each hero, with its picture and what it can do, made of the game's own rows and bundles.</summary>
public sealed partial class PortraitServer(ContentServer content) : IHttpService
{
    private readonly Lock _lock = new();
    private readonly Tables _tables = new(content);

    public HttpAnswer Answer(HttpCall call)
    {
        if (call.Method != "GET" || Address().Match(call.Path) is not { Success: true, Groups: var parts }) return HttpAnswer.NotFound;
        lock (_lock)
        {
            if (_tables.Heroes.GetRecordByShortName(parts["hero"].Value) is not { display_order: not 0 } hero) return HttpAnswer.NotFound;
            if (parts["kind"].Value == "png") return Picture(hero);
            string page = "<!DOCTYPE html><meta charset=\"utf-8\">"
                + $"<article lang=\"en\">{Article(hero, LanguageId.US)}</article>"
                + $"<article lang=\"zh-Hant\">{Article(hero, LanguageId.CN_T)}</article>";
            return new HttpAnswer(200, Encoding.UTF8.GetBytes(page));
        }
    }

    [GeneratedRegex(@"^/(web|tw_web)/heroes/(?<hero>[a-z0-9]{1,8})\.(?<kind>html|png)$")]
    private static partial Regex Address();

    private HttpAnswer Picture(KyMasterDataHeroRecord hero)
    {
        var files = new BundleFiles(content.Read("pictures_" + hero.file));
        string file = $"Hero/ui_game_deck_{hero.file}_00.png";
        return files.Has(file) ? new HttpAnswer(200, files.Read(file)) : HttpAnswer.NotFound;
    }

    private string Article(KyMasterDataHeroRecord hero, LanguageId language)
    {
        var html = new StringBuilder();
        Add("h1", TEXT_GROUP_INDEX.HERO, hero.text_name);
        Add("p", TEXT_GROUP_INDEX.HERO, hero.text_info);
        html.Append($"<img src=\"{hero.file}.png\">");
        foreach (int id in (ReadOnlySpan<int>)[hero.action_id, hero.skill_id, hero.passive_id])
        {
            if (_tables.Skills.GetRecordById(id) is not { } skill) continue;
            Add("h2", TEXT_GROUP_INDEX.CARD, skill.text_name);
            Add("p", TEXT_GROUP_INDEX.CARD, skill.text_info);
        }
        return html.ToString();

        void Add(string tag, TEXT_GROUP_INDEX group, int id) =>
            html.Append($"<{tag}>{WebUtility.HtmlEncode(_tables.Texts(group, language).Find(id))}</{tag}>");
    }
}
