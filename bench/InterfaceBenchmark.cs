/*
 * Builds a canvas with a grid of 500 icon buttons once, then times whole frames of the same world
 * twice: first untouched, then with the grid shifted before each frame. The still measurement has
 * to come first, as the second one leaves the grid moved. Assets are opened before the grid is
 * made, because its icons load sprites.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What a full screen costs before anything is drawn.</summary>
internal sealed class InterfaceBenchmark : IBenchmark
{
    private const string Still = "interface: frame of 500 icons with texts, nothing changes";
    private const string Scrolling = "interface: the same, all of them moving";
    private const int IconCount = 500;
    private const int Columns = 25;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Still) && !bench.IsWanted(Scrolling))
        {
            return;
        }

        Assets.Open(ContentFolders.Find());
        var world = new World();
        RectTransform grid = MakeGrid();
        bench.Measure(Still, () => world.RunFrame(0.016f), times: 1000);
        float way = 0f;
        bench.Measure(Scrolling, () =>
        {
            // The remainder keeps the shift from 0 up to below 100: 99.5 is followed by 0.8, so
            // the grid jumps back and doesn't drift away however many runs there are.
            way = (way + 1.3f) % 100f;
            grid.AnchoredPosition = new Vector2(0f, way);
            world.RunFrame(0.016f);
        });
        world.Shutdown();
    }

    private static RectTransform MakeGrid()
    {
        var canvas = new Entity("Canvas", null, withRectangle: true);
        canvas.Add<Canvas>();
        canvas.Add<Raycaster>();
        var grid = new Entity("Grid", canvas, withRectangle: true);
        grid.Add<GridLayout>().CellSize = new Vector2(44f);
        ((RectTransform)grid.Transform).SizeDelta = new Vector2(44f * Columns, 900f);
        string[] icons = ["Heart", "Bolt", "Food", "Drop", "Shield", "Pistol", "Knife", "Crate"];
        for (int i = 0; i < IconCount; i++)
        {
            var icon = new Entity("Icon", grid, withRectangle: true);
            // Eight names are used in turn, so icon 9 shows the same sprite as icon 1.
            icon.Add<Image>().Sprite = Assets.Load<Sprite>("Interface/Icons/" + icons[i % icons.Length]);
            icon.Add<Button>();
            var count = new Entity("Count", icon, withRectangle: true);
            ((RectTransform)count.Transform).Fill(2f);
            Text text = count.Add<Text>();
            text.FontSize = 12f;
            text.Align = Align.BottomRight;
            // The texts run from 0 to 89 and start again: icon 95 shows 5.
            text.Content = (i % 90).ToString(System.Globalization.CultureInfo.InvariantCulture);
        }

        return (RectTransform)grid.Transform;
    }
}
