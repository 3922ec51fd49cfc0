using System.Text;

namespace Vandrix.ContentTool;

/// <summary>Makes what moves each hero, its clips and animators, and gives it the common shells where its kit has none.</summary>
internal static class KitMaker
{
    private const string BattleController = "controllers/hero.anim", HomeController = "controllers/home.anim";
    private const string OwnStates = "states.anim", OwnHomeStates = "home.anim";

    private static readonly string[] s_code = ["Makers/Recipes", "Makers/Kits/Kit.", "Makers/Kits/KitMaker", "Makers/Kits/Animators"];
    private static readonly string[] s_clipCode =
        ["Makers/Recipes", "Makers/Shapes", "Makers/Heroes", "Makers/Motion", "Build/Files", .. MakersCode.Clips];

    /// <summary>The templates of a kit on which a hero's are built, and what each is without a file.</summary>
    private static readonly (string Name, string Common)[] s_shells =
        [("Shell", "battle/HeroShell"), ("Model", "battle/HeroModel"), ("HomeShell", "home/HeroShell")];

    public static IEnumerable<Job> Jobs(SourceFolder source, ClipBook common) =>
        Kit.OfHeroes(source).AsParallel().AsOrdered().SelectMany(kit => JobsOf(kit, kit.Book(common)).ToArray());

    private static IEnumerable<Job> JobsOf(Kit kit, ClipBook book)
    {
        Recipe recipe = kit.Recipe();
        string role = recipe.Of("role").Style;
        string[] states = [BattleController, HomeController, .. kit.Existing(OwnStates, OwnHomeStates)];
        yield return new Job("animators " + kit.Name, states, s_code, mistakes => Animators(kit, role, book, mistakes))
        {
            Recipe = string.Join(' ', book.Names.Prepend(role)),
        };

        (string Name, string Common)[] lacked = Array.FindAll(s_shells, shell => !kit.Has(shell.Name + ".tree"));
        yield return new Job("shells " + kit.Name, [], s_code,
            _ => lacked.Select(shell => TreeWriter.Begin(kit.PathOf(shell.Name), shell.Common).ToFile()))
        {
            Recipe = string.Join(' ', lacked),
        };

        var manner = Manner.Of(recipe);
        var moved = new Lazy<Figure>(() => new Figure(kit.Recipe(), HeroMaker.BattleDetail, isShaded: false));
        foreach (Clip clip in book.Names.Select(name => book[name, manner]))
            yield return new Job($"clip {kit.Name}/{clip.Name}", [kit.RecipeFile], s_clipCode, _ => [Baked(kit, moved.Value, clip)])
            {
                Recipe = clip.Text,
            };
    }

    private static MadeFile Baked(Kit kit, Figure figure, Clip clip) =>
        new($"clips/{kit.Name}/{clip.Name}.clip", ClipFormat.Encode(ClipHandover.ToClip(figure, clip)));

    private static IEnumerable<MadeFile> Animators(Kit kit, string role, ClipBook book, Mistakes mistakes)
    {
        var battle = new AnimatorText(BattleController, kit.Source.Text(BattleController));
        battle.CutDownTo(role);
        battle.Change(kit.PathOf(OwnStates), kit.Text(OwnStates), mistakes);
        battle.Check([.. book.Names], mistakes);
        yield return new MadeFile($"controllers/{kit.Name}.anim", Encoding.UTF8.GetBytes(battle.ToString()));

        var home = new AnimatorText(HomeController, kit.Source.Text(HomeController));
        home.Change(kit.PathOf(OwnHomeStates), kit.Text(OwnHomeStates), mistakes);
        home.Check([.. book.Names], mistakes);
        yield return new MadeFile($"controllers/home/{kit.Name}.anim", Encoding.UTF8.GetBytes(home.ToString()));
    }
}
