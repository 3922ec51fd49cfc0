/*
 * Makes one picture with a row for each hero, drawn in the home without a visible window. Run
 * signs nobody up: it goes as far as the first page, hides the canvases and changes the home's
 * hero directly. Each row then takes its columns at even steps, with a tap on the hero before
 * column Tapped.
 */
using Engine;
using Engine.Desktop;
using Engine.Testing;
using Engine.Ui;
using Game.Tests;
using Main.World;
using SkiaSharp;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// Draws each hero on the stage of the home: it comes, with its companion or its guest, is tapped, and does what it does there.
/// </summary>
internal static class HomeStrips
{
    private const int Width = 360, Height = 640, Tapped = 5;

    public static void Run(Arguments arguments)
    {
        using var visit = new HomeVisit(world: new BattleStage(Width, Height));
        using var window = new SdlWindow("Strips", Width, Height, isOffscreen: true);
        Application.Machine = window;
        visit.Walk("until Agree");
        HidePages();
        string[] heroes = arguments.List("hero") ?? ["an00"];
        // The rectangle cuts 90 rows off the top and 80 off the bottom of the 640.
        using var sheet = new StripSheet(heroes.Length, new SKRect(0, 90, Width, 560), new GlPainter(window.Gl));
        foreach (string hero in heroes)
        {
            int id = KyMasterDataHero.GetRecordByShortName(hero)!.id;
            bool hasCome = false;
            using IDisposable change = HeroManager.Instance.ChangeCurrentHomeHero(id, 0, false, false).Subscribe(_ => hasCome = true);
            // The change ends some frames later, and currentHomeHero is used only after that.
            visit.World.Until(() => hasCome, hero + " has come", 60);
            HeroManager.Instance.currentHomeHero.SetGuestAppear();
            for (int column = 0; column < StripSheet.Columns; column++)
            {
                if (column == Tapped) Tap();
                visit.World.Step(19);
                // The twentieth frame of a column is stepped by the callback that the sheet is
                // given.
                sheet.Add($"{hero} {(column >= Tapped ? "tapped" : "")}", () => visit.World.Step());
            }
        }
        sheet.Save(arguments.Text("out") ?? "strips.png");
        Application.Machine = new NoMachine();
    }

    /// <summary>
    /// Calls the handler itself, so no place on the screen has to be hit.
    /// </summary>
    private static void Tap() =>
        HeroManager.Instance.currentHomeHero.GetHeroObject()!.GetComponent<HeroEventHandler>()!.OnPointerClick(new PointerEvent(0));

    private static void HidePages()
    {
        List<Canvas> pages = SceneObject.FindAll<Canvas>();
        foreach (Canvas page in pages) page.Enabled = false;
    }
}
