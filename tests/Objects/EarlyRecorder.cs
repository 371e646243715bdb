/*
 * Gives the run order test a recorder whose hooks come first.
 */
using Emberwold.Engine;

namespace Emberwold.Tests;

[RunOrder(-10)]
public sealed class EarlyRecorder : Recorder;
