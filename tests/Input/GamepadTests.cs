/*
 * Tests the way from an SDL device to InputState with a virtual gamepad in place of a real one.
 * Attach creates the pad, the test sets its axes, buttons and gyroscope through SDL, and Listen
 * carries the events over into the input state. The order matters: a change made at the device
 * shows in InputState only after the next Listen.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using SDL;
using Xunit;

namespace Emberwold.Tests;

public sealed unsafe class GamepadTests
{
    [Fact]
    public void A_gamepad_comes_is_used_and_goes()
    {
        // On Windows the window has no focus.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"u8);
        using var world = new DrawnWorld();
        InputState input = world.World.Input;
        SDL_JoystickID id = Attach();
        Listen(world);
        Assert.True(input.HasGyroscope);
        input.IsGyroscopeOn = true;
        // The gyroscope is switched on one round before its data are sent, so that they don't
        // arrive at a sensor that is still off.
        Listen(world);

        // SDL finds only opened joysticks by their number, so the pad's arrival must have been
        // handled by now.
        SDL_Joystick* stick = SDL3.SDL_GetJoystickFromID(id);
        SDL3.SDL_SetJoystickVirtualAxis(stick, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        SDL3.SDL_SetJoystickVirtualAxis(stick, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, short.MaxValue);
        SDL3.SDL_SetJoystickVirtualButton(stick, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, true);
        float* turn = stackalloc float[] { 1f, 2f, 3f };
        SDL3.SDL_SendJoystickVirtualSensorData(stick, SDL_SensorType.SDL_SENSOR_GYRO, 1, turn, 3);
        Listen(world);
        // SDL counts a stick's upward way as negative, so short.MinValue has to be read as 1. The
        // trigger is an axis too, but answers as a held key.
        var up = new InputAxis { source = AxisSource.LeftStickY };
        Assert.True(input.IsHeld(Key.GamepadSouth) && input.IsHeld(Key.GamepadRightTrigger));
        Assert.Equal((1f, new Vector3(1f, 2f, 3f)), (MathF.Round(input.Read(up), 3), input.RotationRate));

        SDL3.SDL_DetachVirtualJoystick(id);
        Listen(world);
        // Nobody released anything at the pad; its going alone has to let go of the keys, the
        // stick and the gyroscope.
        Assert.False(input.IsHeld(Key.GamepadSouth) || input.IsHeld(Key.GamepadRightTrigger) || input.HasGyroscope);
        Assert.Equal(0f, input.Read(up));
    }

    private static void Listen(DrawnWorld world)
    {
        // Events have to be read first, as BeginFrame then makes them the state of the new frame.
        world.World.Window.ReadEvents(world.World.Input);
        world.World.Input.BeginFrame(0.02f);
    }

    private static SDL_JoystickID Attach()
    {
        SDL_VirtualJoystickSensorDesc gyroscope = default;
        gyroscope.type = SDL_SensorType.SDL_SENSOR_GYRO;
        SDL_VirtualJoystickDesc description = default;
        // SDL recognises the layout of the description by its size, given as the version.
        description.version = (uint)sizeof(SDL_VirtualJoystickDesc);
        description.type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD;
        description.naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT;
        description.nbuttons = 15;
        description.nsensors = 1;
        // The pointers lead to locals on the stack, so they hold only until this method returns.
        description.sensors = &gyroscope;
        return SDL3.SDL_AttachVirtualJoystick(&description);
    }
}
