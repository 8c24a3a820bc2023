import type { ZodRawShape, ZodType } from 'zod';

/** Describes the requests to an endpoint. */
export interface Endpoint {
  /** The parameters of the URL. None by default. */
  query?: ZodRawShape | ZodType;
  /** The fields of the body. By default, the request has no body. */
  body?: ZodRawShape | ZodType;
  /** The content type is JSON by default. Some endpoints require "form" although the request has no body. */
  type?: 'form' | 'multipart';
  /** The `code` of a successful response, "0" by default. The app distinguishes texts and numbers. */
  success?: string | number;
  /** The part of the app that sends the request. It determines the headers. */
  client?: 'messaging' | 'updater';
}

/** Endpoints by their method and their path below /platform. */
export type Endpoints = Readonly<Record<string, Endpoint>>;
