/*
 * Starts the built game and a bare window in turn, each as a process of its own, and compares the
 * median times to their first picture. The processes report through a log file in a shared
 * temporary folder, which Start deletes before each launch and reads once the process has ended.
 * The bare window is this same program, started with the argument BareWindow, and ShowBareWindow
 * draws its image.
 */
using System.Diagnostics;
using System.Globalization;
using Purlpaws.Desktop;
using Purlpaws.Engine;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>How long a player waits for the first picture, compared with a bare window that shows one
/// image. Needs a screen and a built game.</summary>
static class StartBench
{
    const int Rounds = 15;
    const double Limit = 1.3;

    /// <summary>The argument with which this program is that bare window.</summary>
    public const string BareWindow = "bare-window";

    static readonly string game = Path.Combine(Root(), "src/Desktop/bin/Release/net10.0/Purlpaws.dll");
    static readonly string image = Path.Combine(Root(), "content/art/splash.jpg");

    public static void Run()
    {
        string data = Directory.CreateTempSubdirectory("bench-").FullName;
        string[] briefly = [game, "--size", "540x960", "--data", data, "--screenshot",
            Path.Combine(data, "last.png"), "--after", "0.1"];
        // The very first start has to draw all art.
        var (_, firstAlive) = Start(data, briefly);
        var bare = new List<double>();
        var first = new List<double>();
        var alive = new List<double>();
        for (int i = 0; i < Rounds; i++)
        {
            bare.Add(Start(data, typeof(StartBench).Assembly.Location, BareWindow, data).FirstPicture);
            var (picture, living) = Start(data, briefly);
            first.Add(picture);
            alive.Add(living);
        }
        Directory.Delete(data, recursive: true);

        Console.WriteLine($"     first picture {Median(first)} ms, bare window {Median(bare)} ms; "
            + $"alive {Median(alive)} ms, the very first time {firstAlive} ms");
        // For example, 250 ms against 200 ms gives 1.25, which is within the limit of 1.3.
        Timer.Report("first picture, compared with a bare window", Median(first) / Median(bare), "times", Limit);
    }

    public static void ShowBareWindow(string data)
    {
        // The log has to be open before StartClock tells the moment, since Start looks for it
        // there.
        using var log = new LogFile(LogIn(data));
        EngineLog.LeastPrinted = LogKind.Warning;
        using var window = GameWindow.Open(540, 960);
        using var picture = SKImage.FromEncodedData(image);
        window!.Show((canvas, _) => canvas.DrawImage(picture, SKPoint.Empty, SKSamplingOptions.Default), keep: null);
        StartClock.Tell(StartClock.FirstPicture);
    }

    /// <returns>What the program's log says, in milliseconds.</returns>
    static (double FirstPicture, double Alive) Start(string data, params string[] command)
    {
        // Otherwise a start that logs nothing could be credited with the times of the one before.
        File.Delete(LogIn(data));
        using var process = Process.Start("dotnet", command);
        process.WaitForExit();
        string[] said = File.ReadAllLines(LogIn(data));
        return (When(StartClock.FirstPicture), When(StartClock.Alive));

        // The number is the last word but one: a line that ends in "312 ms" gives 312. A missing
        // line gives NaN, which compares as false with the limit, so a ratio made from it counts
        // as a miss.
        double When(string moment) => said.FirstOrDefault(line => line.Contains(moment)) is { } line
            ? double.Parse(line.Split(' ')[^2], CultureInfo.InvariantCulture) : double.NaN;
    }

    static string LogIn(string data) => Path.Combine(data, "log.txt");

    static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);

    static string Root()
    {
        // Climbs from the program's folder to the nearest one that holds the solution file; if
        // none does, the null parent makes Path.Combine throw.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Purlpaws.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
