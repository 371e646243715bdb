/*
 * Measures finished pictures in an offscreen window, once for many boxes and once for a whole
 * level. The boxes are drawn twice: through entities and the renderer, then by a hand-made
 * instanced call with the same mesh and matrices, so the difference shows what the object model
 * and the search for visible things add. The plain call borrows the renderer's GPU object and the
 * window, so it has to run before the world shuts down. Each of the two topics opens its own
 * window and closes it at the end of its block.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Tests;
using Silk.NET.OpenGL;

namespace Emberwold.Bench;

/// <summary>What drawing costs, in a window without a screen. Each call waits until the picture is finished.</summary>
internal sealed unsafe class DrawingBenchmark : IBenchmark
{
    private const string Boxes = "drawing: 5,000 lit boxes as entities";
    private const string PlainBoxes = "drawing: the same boxes by one plain instanced call";
    private const string Farm = "drawing: the farm, looking round; scale 0.65";
    private const int BoxCount = 5000;

    public void Run(Bench bench)
    {
        if (bench.IsWanted(Boxes) || bench.IsWanted(PlainBoxes))
        {
            using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
            MeasureBoxes(bench, window);
        }

        if (bench.IsWanted(Farm))
        {
            using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
            MeasureFarm(bench, window);
        }
    }

    private static void MeasureFarm(Bench bench, SdlWindow window)
    {
        GameContent.Open();
        var world = new World(window);
        ShadowEnabler.ChooseDefault();
        world.Scenes.Load("Farm");
        world.RunFrame(0.016f);
        Camera camera = Objects.FindFirst<Camera>()!;
        camera.RenderScale = 0.65f;
        Vector3 start = camera.Transform.EulerAngles;
        int frame = 0;
        void LookRound(int frames)
        {
            frame += frames;
            // The yaw swings 30 degrees to either side of where the camera began. The angle comes
            // from the running frame number, so a step of 10 frames moves along the same path as
            // ten steps of 1, only faster.
            camera.Transform.EulerAngles = start with { Y = start.Y + (30f * MathF.Sin(frame * 0.02f)) };
            world.RunFrame(0.033f);
            window.Gl.Finish();
        }

        // What is seen for the first time is prepared then, once.
        while (frame < 320)
        {
            // 32 pictures bring the frame number to 320, and 320 * 0.02 is 6.4 radians, just over
            // one full swing. The measured frames then go on along directions that have been seen.
            LookRound(10);
        }

        bench.Measure(Farm, () => LookRound(1));
        world.Shutdown();
    }

    private static void MeasureBoxes(Bench bench, SdlWindow window)
    {
        var world = new World(window);
        Mesh cube = Shapes.MakeCube();
        var places = new Matrix4x4[BoxCount];
        for (int i = 0; i < BoxCount; i++)
        {
            var entity = new Entity("Box");
            // The whole-number divisions lay the boxes out as 100 across, 10 deep and 5 high. Box
            // 1234 has column 34, layer 1 and row 2, so it stands at x -19.2, y 1.5 and z 36.
            entity.Transform.Position = new Vector3(((i % 100) - 50f) * 1.2f, i / 1000 * 1.5f, (i / 100 % 10 * 3f) + 30f);
            entity.Transform.EulerAngles = new Vector3(0f, i * 7f, 0f);
            entity.Add<MeshRenderer>().Mesh = cube;
            // Read only after position and rotation are set, since the plain call draws from this
            // copy and not from the entity.
            places[i] = entity.Transform.LocalToWorld;
        }

        Camera camera = new Entity("Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0f, 12f, -40f);
        camera.Transform.EulerAngles = new Vector3(8f, 0f, 0f);
        camera.Background = CameraBackground.Color;
        Light sun = new Entity("Sun").Add<Light>();
        sun.Kind = LightKind.Sun;
        sun.Shadows = false;
        sun.Transform.EulerAngles = new Vector3(50f, 30f, 0f);
        Drawing drawing = world.GetSystem<Drawing>();
        drawing.SmoothEdges = false;
        world.RunFrame(0.016f);
        // A box has 12 triangles, so one call with 60,000 is expected. With boxes out of view or
        // split over several calls the comparison with the single plain call would not hold.
        if (drawing.LastCost != (1, BoxCount * 12))
        {
            throw new InvalidOperationException($"Not all boxes are seen, or not in one call: {drawing.LastCost}.");
        }

        bench.Measure(Boxes, () =>
        {
            world.RunFrame(0.016f);
            window.Gl.Finish();
        });

        Action draw = PreparePlainCall(drawing, window, cube, places);
        bench.Measure(PlainBoxes, draw);
        world.Shutdown();
    }

    /// <summary>The same program, target and places, with nothing that would have to find out what to draw.</summary>
    private static Action PreparePlainCall(Drawing drawing, SdlWindow window, Mesh cube, Matrix4x4[] places)
    {
        GL gl = window.Gl;
        Gpu gpu = drawing.Gpu!;
        var material = new Material();
        GpuProgram program = gpu.GetProgram(material.Shader, ShaderVariant.Plain);
        uint vertexArray = new GpuMesh(gpu, cube.Corners, cube.Indices).VertexArray;
        Instance[] instances = Array.ConvertAll(places, place => new Instance(place, new Vector4(1f, 1f, 1f, 0f)));
        // The vertex array records the instance layout together with the buffer bound at that
        // moment. It therefore has to be bound first, then the buffer made, then the layout
        // described.
        gl.BindVertexArray(vertexArray);
        gpu.MakeBuffer<Instance>(BufferTargetARB.ArrayBuffer, instances);
        Instance.Describe(gl, 0);
        var target = new DrawTarget(gpu, isUpsideDown: false);
        target.Resize(window.Width, window.Height);
        // All that is made once lies outside this delegate, so the measured part only clears, sets
        // the program, draws and shows the result.
        return () =>
        {
            target.Use();
            gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            program.Use();
            program.Set(gpu, material);
            gl.BindVertexArray(vertexArray);
            // The null is an offset of zero into the index buffer that belongs to the bound vertex
            // array, not a missing argument.
            gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)cube.Indices.Length, DrawElementsType.UnsignedInt, null, BoxCount);
            target.Show(window.Width, window.Height);
            gl.Finish();
        };
    }
}
